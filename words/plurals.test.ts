import type { Locale } from '@/contracts/locales';

import { countPoints } from './plurals';

test.each<[Locale, number, string]>([
  ['ar', 0, '0 نقطة'],
  ['ar', 1, '1 نقطة'],
  ['ar', 2, '2 نقطة'],
  ['ar', 3, '3 نقاط'],
  ['ar', 10, '10 نقاط'],
  ['ar', 11, '11 نقطة'],
  ['ar', 42, '42 نقطة'],
  ['ar', 105, '105 نقاط'],
  ['de', 1, '1 Punkt'],
  ['de', 0, '0 Punkte'],
  ['fr', 0, '0 point'],
  ['fr', 1, '1 point'],
  ['fr', 2, '2 points'],
])('in "%s", %i reads "%s"', (lang, count, text) => {
  expect(countPoints(lang, count)).toBe(text);
});
