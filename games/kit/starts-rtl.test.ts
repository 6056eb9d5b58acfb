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
])('%p starts from the right: %p', (text, expected) => expect(startsRtl(text)).toBe(expected));
