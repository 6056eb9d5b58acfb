/*
 * Checks that the texts of the game show the right form and number.
 */
import { movesLeftLine, sheddingCopy, sheddingRules } from './copy';

test('the sentence about the moves that are left fits their number', () => {
  const { ar, en } = sheddingCopy;
  expect(movesLeftLine(en, 1)).toMatch(/^1 move left/);
  expect(movesLeftLine(ar, 2)).toBe('باقي حركتين قبل نهاية الجولة؛ بعدها بيفوز الأقل ورقًا.');
  expect(movesLeftLine(ar, 10)).toContain('10 حركات');
  expect(movesLeftLine(ar, 11)).toContain('11 حركة');
  for (const copy of Object.values(sheddingCopy)) {
    // The fifth rule must name the limit in each language, so its place in the list matters.
    expect(sheddingRules(copy, 800)[4]).toContain('800');
    for (const n of [3, 30]) expect(movesLeftLine(copy, n)).toContain(String(n));
  }
});
