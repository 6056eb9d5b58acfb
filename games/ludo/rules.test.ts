/*
 * Checks the board geometry, the move rules and the phase changes of the ludo rules on plain
 * states. Most cases start from the game `two`, put the pawns on chosen squares and feed actions
 * through `ludoStep`, so no storage, screen or random die takes part. The pawns of red and yellow
 * are written as progress numbers, and the cases about sending pawns back depend on how these map
 * to shared ring squares.
 */
import {
  HOME,
  type LudoAction,
  ludoLanes,
  ludoMoves,
  ludoPosition,
  ludoRing,
  type LudoState,
  ludoStep,
  newLudo,
  YARD,
} from './rules';

const two = newLudo(['Rami', 'Dana']);
const yard = [YARD, YARD, YARD, YARD];
/**
 * A refused action returns the state it was given, so a wrong step in a sequence does not throw
 * here; it shows up in the expectations that follow.
 */
const play = (state: LudoState, ...actions: LudoAction[]) => actions.reduce(ludoStep, state);
const open = { type: 'open' } as const;
const next = { type: 'next' } as const;
const roll = (value: number) => ({ type: 'roll', value }) as const;
const move = (pawn: number) => ({ type: 'move', pawn }) as const;

/** Returns the game after red has rolled, with the pawns on the given squares. */
const rolled = (red: number[], yellow: number[], die: number) =>
  play({ ...two, pieces: [red, yellow] }, open, roll(die));

test('the path around the board and into the lanes', () => {
  expect(ludoRing).toHaveLength(52);
  expect(new Set(ludoRing.map(String)).size).toBe(52);
  // These indexes are taken around the corners of the path. From 4 to 5 the step is diagonal, from
  // [6, 5] to [5, 6], since the ring does not enter the centre.
  expect([4, 5, 12, 13, 25, 26, 38, 39, 51].map((index) => ludoRing[index])).toEqual([
    [6, 5],
    [5, 6],
    [0, 8],
    [1, 8],
    [8, 14],
    [8, 13],
    [14, 6],
    [13, 6],
    [6, 0],
  ]);
  expect(ludoLanes.map((lane) => [lane[0], lane[5]])).toEqual([
    [
      [7, 1],
      [7, 6],
    ],
    [
      [1, 7],
      [6, 7],
    ],
    [
      [7, 13],
      [7, 8],
    ],
    [
      [13, 7],
      [8, 7],
    ],
  ]);
  // Yellow: in the yard, on its start, before its lane, in the lane, home.
  expect([YARD, 0, 50, 51, 55, HOME].map((progress) => ludoPosition(2, progress, 3))).toEqual([
    [13, 13],
    [8, 13],
    [7, 14],
    [7, 13],
    [7, 9],
    [7, 8],
  ]);
});

test.each([
  ['one name', ['Rami']],
  ['five names', ['a', 'b', 'c', 'd', 'e']],
  ['the same name in upper and lower case', ['Rami', ' rami ']],
  ['a name that is too long', ['Rami', 'x'.repeat(25)]],
  ['an empty name', ['Rami', ' ']],
])('no game with %s', (_case, names) => {
  expect(() => newLudo(names)).toThrow('players');
});

test('two players get opposite colours, and three get the first ones', () => {
  expect(newLudo([' Rami', 'Dana'])).toMatchObject({ players: ['Rami', 'Dana'], colors: [0, 2] });
  expect(newLudo(['a', 'b', 'c']).colors).toEqual([0, 1, 2]);
});

test.each<[string, number[], number, number[]]>([
  ['only a six leaves the yard', yard, 5, []],
  ['a six moves any pawn out', yard, 6, [0, 1, 2, 3]],
  ['home needs the exact roll', [50, 51, 55, HOME], 6, [0]],
  ['the last step home', [50, 51, 55, HOME], 1, [0, 1, 2]],
])('which pawns can move: %s', (_case, red, die, pawns) => {
  const state = rolled(red, yard, die);
  expect(ludoMoves(state)).toEqual(pawns);
  expect(state.phase).toBe(pawns.length > 0 ? 'move' : 'no-move');
});

// Yellow starts at square 26, so its progress 46 and 47 are the squares 20 and 21.
test.each<[string, number, number[], number]>([
  ['every opponent on the square back', 16, [46, 46, YARD, 3], 2],
  ['nobody on a star back', 17, [47, YARD, YARD, YARD], 0],
  ['nobody from a lane back', 48, [26, 53, YARD, YARD], 0],
])('a move sends %s to the yard', (_case, from, yellow, captured) => {
  // Red's second pawn already stands on the target square and has to stay there, as a move never
  // sends back pawns of its own colour. In the first case 16 + 4 is square 20, which yellow's 46
  // also gives: (26 + 46) % 52 = 20. In the last case 48 + 4 = 52 is past the ring's end at 50, so
  // nothing can be hit.
  const state = play(rolled([from, from + 4, YARD, YARD], yellow, 4), move(0));
  expect(state).toMatchObject({ captured, phase: 'resolved' });
  expect(state.pieces[0]).toEqual([from + 4, from + 4, YARD, YARD]);
  expect(state.pieces[1].filter((pawn) => pawn === YARD)).toHaveLength(
    yellow.filter((pawn) => pawn === YARD).length + captured,
  );
});

test('a six rolls again, every other roll passes the phone on', () => {
  expect(play(rolled(yard, yard, 6), move(2), next)).toMatchObject({ turn: 0, phase: 'roll' });
  // 51 + 6 is 57, one more than HOME, so no pawn can move; the six still keeps the turn with red.
  expect(play(rolled([51, HOME, HOME, HOME], yard, 6), next)).toMatchObject({
    turn: 0,
    phase: 'roll',
  });
  const passed = play(rolled(yard, yard, 5), next);
  expect(passed).toMatchObject({ turn: 1, phase: 'handoff', die: 0 });
  // A 1 moves nothing out of the yard, so the second player's turn ends and (1 + 1) % 2 leads back
  // to seat 0.
  expect(play(passed, open, roll(1), next).turn).toBe(0);
});

test('the fourth pawn home wins and ends the game', () => {
  const won = play(rolled([HOME, HOME, 53, HOME], yard, 3), move(2));
  expect(won).toMatchObject({ phase: 'finished', winner: 0 });
  // `toBe` compares identity: a finished game must come back as the very same object, which is how
  // callers can tell that an action was refused.
  for (const action of [open, roll(6), move(0), next]) expect(ludoStep(won, action)).toBe(won);
});

test('an action that is not allowed returns the same state', () => {
  const ready = play(two, open);
  for (const value of [0, 7, 2.5]) expect(ludoStep(ready, roll(value))).toBe(ready);
  for (const action of [open, move(0), next]) expect(ludoStep(ready, action)).toBe(ready);
  // Only pawn 0 is on the ring, and a 3 does not bring pawn 1 out of the yard.
  const choosing = rolled([0, YARD, YARD, YARD], yard, 3);
  expect(ludoStep(choosing, move(1))).toBe(choosing);
});
