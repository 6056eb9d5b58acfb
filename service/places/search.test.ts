/*
 * Checks that different spellings of a town lead to it in the user's language, that a search knows
 * its limits, and that the table of towns is consistent.
 */
import { placeSearchInput, placeSearchResult } from '@/contracts/place-search';

import { searchPlaces } from './search';
import { TOWNS } from './towns';

/**
 * Both the query and the result pass through the contracts, so a result of the wrong shape fails
 * too.
 */
const search = (query: string, locale = 'ar', scope = 'world') =>
  placeSearchResult.parse(searchPlaces(placeSearchInput.parse({ query, locale, scope })));

test.each([
  ['عمان', 'ar', 'عمّان، الأردن'],
  ['Amman', 'ar', 'عمّان، الأردن'],
  ['جده', 'en', 'Jeddah, Saudi Arabia'],
  ['زرقا', 'nl', 'Zarqa, Jordanië'],
  ['cologne', 'de', 'Köln, Deutschland'],
  ['den bos', 'nl', '’s-Hertogenbosch, Nederland'],
  ['Tripoli, Lebanon', 'en', 'Tripoli, Lebanon'],
  ['Hertogenbosch', 'fr', '’s-Hertogenbosch, Pays-Bas'],
])('%j in %s leads to %s', (query, locale, address) => {
  expect(search(query, locale).results[0]?.address).toBe(address);
});

test('a search finds no more than five places, and none for a street or for signs', () => {
  expect(search('Deutschland', 'de').results).toHaveLength(5);
  expect(search('Voldersgracht 1, Delft').results).toEqual([]);
  expect(search('12345').results).toEqual([]);
  // The order counts here as well: Lebanon comes before Libya.
  expect(search('Tripoli', 'en').results.map(({ country }) => country)).toEqual(['LB', 'LY']);
  expect(search('Amsterdam', 'nl', 'nl')).toMatchObject({ provider: 'pdok', scope: 'nl' });
  expect(search('Amman', 'nl', 'nl').results).toEqual([]);
});

test('every town is where its country is', () => {
  for (const [country, towns] of Object.entries(TOWNS)) {
    // The first town of each country is the reference point for the others.
    const [, , latitude, longitude] = towns[0]!;
    // Distances are in degrees, and the three wide countries get more room. A town with swapped
    // coordinates would usually stray beyond the limit.
    const far = ['US', 'CA', 'AU'].includes(country) ? 60 : 13;
    const strays = towns.filter(
      (town) => Math.hypot(town[2] - latitude, town[3] - longitude) > far,
    );
    expect(strays).toEqual([]);
    // A set drops repeated names, so the sizes are equal only if each name occurs once.
    expect(new Set(towns.map(([name]) => name)).size).toBe(towns.length);
  }
});
