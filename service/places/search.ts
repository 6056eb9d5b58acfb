import type { PlaceCandidate, PlaceSearchInput, PlaceSearchResult } from '@/contracts/place-search';
import { failedWith } from '@/contracts/refusals';
import { Refusal } from '@/service/refusal';

import { pdok } from './pdok';
import { photon } from './photon';
import { MOST_HITS } from './source';

/** Where the two sources are: the public ones, or copies that somebody runs. */
export type PlaceSources = { pdok?: string; photon?: string };

const PDOK = 'https://api.pdok.nl';
const PHOTON = 'https://photon.komoot.io';

/** "1012LG" is the same as "1012 lg". */
const wordsOf = (text: string): string[] =>
  text
    .toLowerCase()
    .normalize('NFKD')
    .replace(/\p{M}/gu, '')
    .match(/\p{L}+|\p{N}+/gu) ?? [];

/** Dutch addresses from the Dutch register, all others from OpenStreetMap. */
export class PlaceSearch {
  private readonly dutch: ReturnType<typeof pdok>;
  private readonly world: ReturnType<typeof photon>;

  constructor(sources: PlaceSources, now: () => number) {
    this.dutch = pdok(sources.pdok ?? PDOK, now);
    this.world = photon(sources.photon ?? PHOTON, now);
  }

  async search({ query, locale, scope }: PlaceSearchInput): Promise<PlaceSearchResult> {
    if (scope === 'nl') return { scope, provider: 'pdok', results: await this.dutch(query) };

    const answers = await Promise.allSettled([this.dutch(query), this.world(query, locale)]);
    const [dutch, world] = answers.map((one) => (one.status === 'fulfilled' ? one.value : null));
    if (!dutch && !world) throw failureOf(answers);
    const results = interleave(query, dutch ?? [], world ?? []);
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
 * By turns, since either source may have the address that is meant. The register also answers a question
 * about Amman, with streets that sound like it.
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
