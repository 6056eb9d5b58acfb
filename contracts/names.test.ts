import { sameName } from './names';

test.each([
  ['lina', true],
  ['Li\u200Bna', true],
  ['\u2068Lina\u2069 ', true],
  ['Lina\uFE0F', true],
  ['Ｌｉｎａ', true],
  ['Linah', false],
  ['لينا', false],
])('at one table, "Lina" and %j are the same: %s', (other, same) => {
  expect(sameName('Lina', other)).toBe(same);
});
