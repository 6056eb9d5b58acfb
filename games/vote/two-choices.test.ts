/*
 * Checks the pairs of options in each language: their number, the length of each option, and that
 * none returns in another pair.
 */
import { LOCALES } from '@/contracts/locales';

import { twoChoices } from './two-choices';

test.each(LOCALES)('forty short dilemmas in %s, and no option appears twice', (locale) => {
  const sides = twoChoices[locale].flat();
  const longest = locale === 'ar' ? 19 : 36;
  expect(twoChoices[locale]).toHaveLength(40);
  expect(sides.filter((side) => side.length < 3 || side.length > longest)).toEqual([]);
  // `indexOf` finds the first occurrence, so a repeated option is listed from its second place on.
  expect(sides.filter((side, place) => sides.indexOf(side) !== place)).toEqual([]);
});
