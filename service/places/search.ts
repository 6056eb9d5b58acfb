import { normalizeAvatarName } from '@/contracts/avatar-names';
import { intlTag, type Locale } from '@/contracts/locales';
import type { PlaceCandidate, PlaceSearchInput, PlaceSearchResult } from '@/contracts/place-search';

import { type Town, TOWNS } from './towns';

const MOST_HITS = 5;

/** What people leave out or write differently does not count: "جده" finds "جدّة". */
const folded = (text: string) =>
  normalizeAvatarName(text)
    .replace(/ة/g, 'ه')
    .replace(/[^\p{L}]+/gu, ' ')
    .replace(/(^| )ال(?=\p{L})/gu, '$1')
    .trim();

type Entry = { country: string; town: Town; names: string[] };

const entries: Entry[] = Object.entries(TOWNS).flatMap(([country, towns]) =>
  towns.map((town) => {
    const [latin, arabic, , , ...others] = town;
    return { country, town, names: [latin, arabic, ...others].map(folded) };
  }),
);

function candidate({ country, town }: Entry, name: string, locale: Locale): PlaceCandidate {
  const [latin, arabic, latitude, longitude] = town;
  return {
    id: `${country}:${latin}`,
    address: locale === 'ar' ? `${arabic}، ${name}` : `${latin}, ${name}`,
    ...{ latitude, longitude, country },
  };
}

/**
 * Finds towns and quarters by how their name begins, with or without the country behind it. A street
 * finds nothing: the middle of its town would send the guests to the wrong door.
 */
export function searchPlaces({ query, locale, scope }: PlaceSearchInput): PlaceSearchResult {
  const countries = new Intl.DisplayNames(intlTag(locale), { type: 'region' });
  const wanted = folded(query);
  const hits = entries.flatMap((entry) => {
    const { names, country } = entry;
    if (wanted === '' || (scope === 'nl' && country !== 'NL')) return [];
    const countryName = countries.of(country)!;
    const found = names.some((name) => ` ${name} ${folded(countryName)}`.includes(` ${wanted}`));
    const hit = candidate(entry, countryName, locale);
    return found ? [{ exact: names.includes(wanted), hit }] : [];
  });
  const results = hits
    .sort((one, other) => Number(other.exact) - Number(one.exact))
    .slice(0, MOST_HITS)
    .map(({ hit }) => hit);
  return scope === 'nl'
    ? { scope, provider: 'pdok', results }
    : {
        scope,
        provider: 'photon',
        results: results.map((result) => ({ ...result, source: 'photon' })),
      };
}
