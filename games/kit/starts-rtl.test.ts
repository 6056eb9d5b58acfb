/*
 * Shows which letters decide: digits, emoji and Greek are skipped, and isolated names count only
 * when nothing outside them decides.
 */
import { startsRtl } from './starts-rtl';

test.each([
  ['سهرة', true],
  ['3 · 12 سهرة with friends', true],
  ['שלום', true],
  ['ﷺ', true],
  ['Rima وسامي', false],
  ['Éric وسامي', false],
  ['Ωμέγα 🎉 ليلة', true],
  ['12 – 30!', false],
  ['', false],
  ['\u2068رانيا\u2069 schreibt', false],
  ['\u2068Rania\u2069 بتكتب', true],
  ['\u200e\u2068رانيا\u2069 · 3', false],
  ['\u200f\u2068Rania\u2069 · 3', true],
  ['\u206841\u2069 · \u2068شراكة\u2069', true],
  ['\u2068Trix\u2069 · \u2068Paare\u2069', false],
])('%p starts from the right: %p', (text, expected) => expect(startsRtl(text)).toBe(expected));
