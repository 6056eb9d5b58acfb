/*
 * Pins the exact text of `countPoints`: Arabic writes one and two as words, minus sign included,
 * while −3 keeps its figure between direction marks.
 */
import type { Locale } from '@/contracts/locales';

import { countPoints } from './points';

test.each<[Locale, number, string]>([
  ['ar', 0, '0 نقطة'],
  ['ar', 1, 'نقطة وحدة'],
  ['ar', 2, 'نقطتين'],
  ['ar', 42, '42 نقطة'],
  ['ar', -1, 'ناقص نقطة وحدة'],
  ['ar', -2, 'ناقص نقطتين'],
  ['ar', -3, '\u2066−3\u2069 نقاط'],
  ['de', 1, '1 Punkt'],
  ['de', -2, '\u2066−2\u2069 Punkte'],
  ['fr', 0, '0 point'],
])('in "%s", %i reads "%s"', (lang, count, text) => {
  expect(countPoints(lang, count)).toBe(text);
});
