/*
 * Checks how pawns are turned into cells: grouping, touch areas, landing cells and the last path.
 * The cases share a two-player game and give positions as progress along a player's own way, so
 * equal numbers for red and yellow mean different squares.
 */
import { lastMovePath, ludoLandings, ludoOccupancy, ludoTapTargets } from './occupancy';
import { HOME, ludoRing, newLudo, YARD } from './rules';

/** Red and yellow, with red to move. */
function position(red: number[], yellow = [YARD, YARD, YARD, YARD], die = 1) {
  // The fields after the spread must stay there, since they replace those of the new game.
  return { ...newLudo(['Rima', 'Sami']), pieces: [red, yellow], die, phase: 'move' as const };
}

test('pawns are grouped by cell, and on each cell by player', () => {
  // Yellow comes out 26 squares after red.
  const cells = ludoOccupancy(position([26, 3, 26, HOME], [0, YARD, HOME, HOME]));
  // Cells come in the order in which pawns first reach them, red's before yellow's. The two
  // colours have separate home cells.
  expect(cells.map(({ owners }) => owners.map(({ color, pawns }) => [color, pawns]))).toEqual([
    [
      [0, [0, 2]],
      [2, [0]],
    ],
    [[0, [1]]],
    [[0, [3]]],
    [[2, [1]]],
    [[2, [2, 3]]],
  ]);
  expect([cells[0].row, cells[0].col]).toEqual(ludoRing[26]);
});

test.each([
  ['a stack is tapped as one', [10, 10, 20, YARD], [0, 1, 2], [0, 2], [2, 2]],
  ['only pawns that can move have one', [10, 10, 20, YARD], [1], [1], [2]],
  ['those of diagonal neighbours are small', [4, 5, 30, YARD], [0, 1, 2], [0, 1, 2], [1, 1, 2]],
  ['those three cells apart are big', [0, 3, YARD, YARD], [0, 1], [0, 1], [2, 2]],
  ['a neighbour that cannot move does not make them small', [4, 5, 30, YARD], [0], [0], [2]],
])('touch areas: %s', (_, red, legal, pawns, spans) => {
  // Red is to move, so `legal` refers to red's pawns.
  const targets = ludoTapTargets(position(red), legal);
  expect(targets.map(({ pawn }) => pawn)).toEqual(pawns);
  expect(targets.map(({ span }) => span)).toEqual(spans);
});

test('a cell where several pawns would land is listed once', () => {
  // Pawns in the yard land on 0 whatever the die; the others on 4 + 6 = 10.
  const game = position([YARD, YARD, 4, 4], undefined, 6);
  expect(ludoLandings(game, [0, 1, 2, 3])).toEqual([ludoRing[0], ludoRing[10]]);
});

test('the path of the last move has every cell from the old to the new one', () => {
  // Yellow's progress 24 is square 50, so three steps pass the end of the ring at 51 and go on
  // from 0.
  const last = { player: 1, pawn: 0, from: 24, die: 3, victim: null, sent: 0 };
  expect(lastMovePath([0, 2], last)).toEqual([50, 51, 0, 1].map((square) => ludoRing[square]));
  expect(lastMovePath([0, 2], { ...last, from: YARD, die: 6 })).toEqual([[11, 11], ludoRing[26]]);
  expect(lastMovePath([0, 2], { ...last, pawn: null, from: null })).toEqual([]);
});
