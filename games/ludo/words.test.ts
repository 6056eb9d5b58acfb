/*
 * Checks the label of a pawn in Arabic and the line about the last turn in English, using the
 * app's real copy.
 */
import { ludoCopy } from './copy';
import type { LudoLastTurn } from './record';
import { HOME, YARD } from './rules';
import { ludoLastLine, ludoPawnLabel } from './words';

// The steps left are HOME minus the progress, so 45 leaves 11 and 54 leaves 2. The rows cover the
// numbers at which the Arabic noun changes its form.
test.each([
  [YARD, 'القطعة 2 · بالبيت'],
  [45, 'القطعة 2 · باقي 11 خانة'],
  [46, 'القطعة 2 · باقي 10 خانات'],
  [54, 'القطعة 2 · باقي خانتين'],
  [55, 'القطعة 2 · باقي خانة وحدة'],
  [HOME, 'القطعة 2 · وصلت'],
])('a pawn at %i is called %s', (progress, label) => {
  expect(ludoPawnLabel(ludoCopy.ar, 1, progress)).toBe(label);
});

const turn = { player: 0, die: 6, pawn: 1, from: 10, victim: null, sent: 0 };

test.each<[string, Partial<LudoLastTurn>]>([
  ['no move', { pawn: null, from: null }],
  ['a pawn came out', { from: YARD }],
  ['pawn 2 moved', {}],
  ['pawn 2 reached home', { from: 50 }],
  ['pawn 2 moved · \u2068Sami\u2069: 1 pawn sent home', { victim: 1, sent: 1 }],
  ['pawn 2 moved · \u2068Sami\u2069: 3 pawns sent home', { victim: 1, sent: 3 }],
])('the last turn: %s', (told, changes) => {
  // `String.replace` would give the signs in this name a special meaning.
  const line = ludoLastLine(ludoCopy.en, { ...turn, ...changes }, ["$& $'", 'Sami']);
  // The name comes out unchanged between the two invisible signs that isolate its text direction.
  expect(line).toBe(`\u2068$& $'\u2069 · rolled 6 · ${told}`);
});
