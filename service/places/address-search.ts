import type { PlaceCandidate, PlaceSearchInput, PlaceSearchResult } from '@/contracts/place-search';
import { failedWith } from '@/contracts/refusals';
import { normalizeTyped } from '@/contracts/typed-digits';
import { Refusal } from '@/service/refusal';

import { pdok } from './pdok';
import { photon } from './photon';
import { MOST_HITS } from './source';

/**
 * The web addresses of copies of the two sources. If one is missing, the public source is asked.
 */
export type PlaceSources = { pdok?: string; photon?: string };

const PDOK = 'https://api.pdok.nl';
const PHOTON = 'https://photon.komoot.io';

/** Splits a text into words and numbers, so that "1012LG" and "1012 lg" count as equal. */
const wordsOf = (text: string): string[] =>
  text
    .toLowerCase()
    .normalize('NFKD')
    .replace(/\p{M}/gu, '')
    .match(/\p{L}+|\p{N}+/gu) ?? [];

/**
 * Searches the Dutch address register and, unless only Dutch addresses are wanted, OpenStreetMap.
 */
export class AddressSearch {
  private readonly dutch: ReturnType<typeof pdok>;
  private readonly world: ReturnType<typeof photon>;

  constructor(sources: PlaceSources, now: () => number) {
    this.dutch = pdok(sources.pdok ?? PDOK, now);
    this.world = photon(sources.photon ?? PHOTON, now);
  }

  async search({ query: typed, locale, scope }: PlaceSearchInput): Promise<PlaceSearchResult> {
    // The Dutch register only knows Latin digits. Elsewhere, houses may have Arabic numbers.
    const query = normalizeTyped(typed);
    if (scope === 'nl') return { scope, provider: 'pdok', results: await this.dutch(query) };

    const answers = await Promise.allSettled([this.dutch(query), this.world(typed, locale)]);
    const [dutch, world] = answers.map((one) => (one.status === 'fulfilled' ? one.value : null));
    const results = interleave(query, dutch ?? [], world ?? []);
    // The source that failed may know the address.
    if (results.length === 0 && !(dutch && world)) throw failureOf(answers);
    const [provider = 'mixed', ...others] = new Set(results.map(({ source }) => source!));
    return { scope, provider: others.length > 0 ? 'mixed' : provider, results };
  }
}

const failureOf = (answers: PromiseSettledResult<unknown>[]): Refusal => {
  const reasons = answers.map((one) => (one.status === 'rejected' ? one.reason : null));
  const full = reasons.find((reason) => failedWith(reason, 'rate_limited'));
  return full ?? new Refusal('unavailable');
};

/**
 * Takes results from both sources by turns, because either may have the right one. Leaves out Dutch
 * addresses that lack a word of the query: asked about Amman, the register answers with streets
 * that sound like it.
 */
function interleave(
  query: string,
  dutch: PlaceCandidate[],
  world: PlaceCandidate[],
): PlaceCandidate[] {
  const wanted = wordsOf(query);
  const meant = dutch.filter(({ address }) => {
    const words = wordsOf(address);
    return wanted.every((word) => words.includes(word));
  });
  const others = meant.length > 0 ? world.filter(({ country }) => country !== 'NL') : world;
  return Array.from({ length: MOST_HITS }, (_, place) => [meant[place], others[place]])
    .flat()
    .filter((hit) => hit !== undefined)
    .slice(0, MOST_HITS);
}
