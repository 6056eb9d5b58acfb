/*
 * Checks that a move is found only if a single pawn went forward by a possible roll.
 */
import { YARD } from '@/games/ludo/rules';

import { ludoMoveBetween } from './ludo-move';

const before = [
  [YARD, 10, 20, 50],
  [YARD, 4, YARD, 30],
];
const red = (...pawns: number[]) => [pawns, before[1]];

// A caught pawn goes back to the yard, and only steps forward count, so the catcher's step from 4
// to 10 is still the single move. From 10 to 19 would take a 9, which no die shows.
test.each([
  ['a pawn moved on', red(YARD, 10, 23, 50), { player: 0, pawn: 2, from: 20, die: 3 }],
  ['a pawn came out', red(0, 10, 20, 50), { player: 0, pawn: 0, from: YARD, die: 6 }],
  [
    'a pawn was caught',
    [
      [YARD, YARD, 20, 50],
      [YARD, 10, YARD, 30],
    ],
    { player: 1, pawn: 1, from: 4, die: 6 },
  ],
  ['a new game', before.map((pawns) => pawns.map(() => YARD)), null],
  ['one pawn moved twice', red(YARD, 19, 20, 50), null],
  ['a pawn came out and moved on', red(3, 10, 20, 50), null],
  [
    'both players moved',
    [
      [YARD, 12, 20, 50],
      [YARD, 5, YARD, 30],
    ],
    null,
  ],
])('finds the last move, if there was exactly one: %s', (_, after, move) => {
  expect(ludoMoveBetween(before, after)).toEqual(move);
});
