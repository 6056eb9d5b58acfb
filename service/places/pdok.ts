import { z } from 'zod';

import type { PlaceCandidate } from '@/contracts/place-search';

import { addressOf, AddressSource, MOST_HITS } from './source';

const answer = z.object({
  response: z.object({
    docs: z.array(z.object({ id: z.string(), weergavenaam: z.string(), centroide_ll: z.string() })),
  }),
});

const read = (found: unknown): PlaceCandidate[] =>
  answer.parse(found).response.docs.map(({ id, weergavenaam, centroide_ll: point }) => {
    const [, longitude, latitude] = /^POINT\((\S+) (\S+)\)$/.exec(point) ?? [];
    return {
      id,
      address: addressOf([weergavenaam]),
      latitude: Number(latitude),
      longitude: Number(longitude),
      source: 'pdok',
      country: 'NL',
    };
  });

/** Returns a function that searches the Dutch address register. */
export function pdok(origin: string, now: () => number) {
  const source = new AddressSource(read, now);
  return (query: string): Promise<PlaceCandidate[]> => {
    const url = new URL('/bzk/locatieserver/search/v3_1/free', origin);
    // Keeps only words and numbers, in lower case: the register could take signs and capitals for
    // its own query language.
    const words = query.toLowerCase().match(/[\p{L}\p{M}\p{N}]+(?:['’.-][\p{L}\p{M}\p{N}]+)*/gu);
    url.search = new URLSearchParams({
      q: (words ?? []).join(' '),
      rows: `${MOST_HITS}`,
      fq: 'type:(adres OR weg OR woonplaats)',
      fl: 'id,weergavenaam,type,centroide_ll',
    }).toString();
    return source.ask(url);
  };
}
