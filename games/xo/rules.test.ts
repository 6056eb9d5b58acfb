/*
 * Plays lists of cells through `xoMove`, in a round that X begins at 2 to 1, and checks how the
 * round ends and which moves are refused.
 */
import { newXo, xoMove } from './rules';

const play = (...cells: number[]) => cells.reduce(xoMove, newXo('X', [2, 1]));

// In the column row, O takes 2, 5 and 8, so the scores go from 2–1 to 2–2.
test.each([
  ['a row', [0, 3, 1, 4, 2], { winner: 'X', line: [0, 1, 2], scores: [3, 1], turn: 'O' }],
  ['a column', [0, 2, 1, 5, 3, 8], { winner: 'O', line: [2, 5, 8], scores: [2, 2], turn: 'X' }],
  [
    'a diagonal with the last cell',
    [0, 1, 2, 3, 4, 5, 7, 6, 8],
    { winner: 'X', line: [0, 4, 8], draw: false, scores: [3, 1] },
  ],
  [
    'a full board without a line',
    [0, 1, 2, 4, 3, 5, 7, 6, 8],
    { winner: null, line: [], draw: true, scores: [2, 1] },
  ],
])('the round ends with %s', (_case, cells, expected) => {
  const over = play(...cells);
  expect(play(...cells.slice(0, -1))).toMatchObject({ winner: null, draw: false, scores: [2, 1] });
  expect(over).toMatchObject(expected);
  const free = over.board.indexOf(null);
  // On a full board `free` is -1, so the taken cell 0 is tried.
  expect(xoMove(over, free === -1 ? 0 : free)).toBe(over);
});

test('a move to a cell that cannot be taken returns the same state', () => {
  const round = play(4);
  for (const cell of [4, 9, -1, 2.5]) expect(xoMove(round, cell)).toBe(round);
});
