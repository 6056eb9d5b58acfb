/*
 * Checks the computer player from the bottom up: the list of whole turns, the rating of positions,
 * and the choice between turns. The exact ratings pin down the weights in `tawlaEvaluate`, so
 * changing a weight means working these numbers out again. Randomness is passed in as a function,
 * which makes a choice repeatable. The last test lets both levels play full matches through
 * `tawlaStep`.
 */
import { forSeeds } from '@/tools/jest/seeds';

import { chooseTawlaTurn, type TawlaLevel } from './computer';
import { tawlaEvaluate } from './evaluate';
import { tawlaStep } from './match';
import { newTawla, type TawlaState } from './state';
import { standing } from './test-play';
import { tawlaTurns } from './turns';

const rolled = (board: Parameters<typeof standing>[0], ...dice: number[]) =>
  tawlaStep(standing(board), { type: 'roll', dice });
/**
 * Writes a turn as "20/18 18/17", with the way it ends the game, such as "win", added at the end.
 */
const listed = (state: TawlaState) =>
  tawlaTurns(state).map(({ steps, ends }) =>
    [...steps.map(({ from, to }) => `${from}/${to}`), ...(ends ? [ends] : [])].join(' '),
  );

test('turns that reach the same position by another order of steps are listed once', () => {
  expect(listed(newTawla())).toEqual([]);
  // The two dice allow eight orders of steps, but 20/19 19/17 ends like 20/18 18/17, and so on,
  // which leaves four.
  expect(listed(rolled({ own: { 20: 1, 10: 1 } }, 2, 1))).toEqual([
    '20/18 18/17',
    '20/18 10/9',
    '10/8 20/19',
    '10/8 8/7',
  ]);
  // After either die the other would land on the held point 12, so only one can be played, and it
  // has to be the 6.
  expect(listed(rolled({ own: { 20: 1 }, other: { 12: 2 } }, 2, 6))).toEqual(['20/14']);
  const blocked = rolled({ own: { 20: 1 }, other: { 14: 2 } }, 6, 6);
  // A blocked roll still yields one turn, without steps and with the board unchanged.
  // `chooseTawlaTurn` drops it and returns an empty list.
  expect(tawlaTurns(blocked)).toMatchObject([{ steps: [], board: { points: blocked.points } }]);
  expect(chooseTawlaTurn(blocked, 'normal', () => 0)).toEqual([]);
});

test('the rating of the starting positions, and of one after a first step', () => {
  for (const seat of [0, 1]) {
    // The race is even. Points 24 and 13 give 4 each, point 8 gives 5.5 and point 6 gives 8.5,
    // together 22.
    expect(tawlaEvaluate(newTawla(), 'frangi', seat)).toBe(22);
    expect(tawlaEvaluate(newTawla({ variant: 'mahbusa' }), 'mahbusa', seat)).toBe(4);
  }
  const opened = tawlaStep(newTawla(), { type: 'opening', dice: [6, 5] });
  const left = tawlaStep(tawlaStep(opened, { type: 'roll', dice: [6, 5] }), {
    type: 'step',
    step: { from: 24, to: 18, die: 6 },
  });
  // The race gives 6 and the three points still held give 18. The lone checkers on 24 and 18 each
  // have a threat of 4 at weight 1.5, so 12 is taken off.
  expect(tawlaEvaluate(left, 'frangi', 0)).toBe(12);
});

// For the lone checker: 19 for the race, 84 for 14 checkers borne off and 10 for the opponent on
// the bar make 113. The threat from the bar is 1 at weight 2.5, which leaves 110.5.
test.each<[string, Parameters<typeof standing>[0], number]>([
  ['all checkers borne off', { own: {}, other: { 3: 15 } }, 1_000_000],
  ['a checker of each seat on the bar', { own: { 6: 2, 25: 1 }, other: { 4: 1, 25: 1 } }, 87.5],
  [
    'a lone checker that an opponent on the bar may hit',
    { own: { 6: 1 }, other: { 25: 1 } },
    110.5,
  ],
  [
    'a trapped checker of each seat, the one of the opponent near its start',
    { variant: 'mahbusa', own: { 3: 13, 2: 1 }, other: { 5: 14 }, traps: [5, 2] },
    272,
  ],
])('the rating of a position: %s', (_case, board, value) => {
  const { variant = 'frangi' } = board;
  for (const turn of [0, 1]) {
    // Boards are given from the view of the player to move, so both seats must get the same value.
    expect(tawlaEvaluate(standing({ ...board, turn }), variant, turn)).toBe(value);
  }
});

test('the computer prefers a winning turn to all others', () => {
  const board = { variant: 'mahbusa', own: { 20: 2, 4: 2 }, other: { 1: 1, 17: 1 } } as const;
  // 4/1 traps the opponent's checker on the point where it starts, which wins at once with the
  // other die unplayed.
  const state = rolled(board, 3, 1);
  expect(listed(state)).toEqual(expect.arrayContaining(['4/1 win', '20/17 17/16']));
  const steps = chooseTawlaTurn(state, 'normal', () => 0);
  expect(steps.at(-1)).toMatchObject({ to: 1, pin: true });
});

test('the easy computer plays any allowed turn', () => {
  const state = rolled({ own: { 20: 1, 10: 1 } }, 2, 1);
  const turns = tawlaTurns(state);
  expect(chooseTawlaTurn(state, 'easy', () => 0)).toEqual(turns[0].steps);
  // With four turns, 0.999 gives index 3, the last one.
  expect(chooseTawlaTurn(state, 'easy', () => 0.999)).toEqual(turns.at(-1)!.steps);
});

test('the normal computer wins most games against the easy one', () => {
  const levels: TawlaLevel[] = ['easy', 'normal'];
  const wins = [0, 0];
  forSeeds(40, (random, seed) => {
    const die = () => 1 + Math.floor(random() * 6);
    let state = newTawla({ variant: seed % 2 === 0 ? 'frangi' : 'mahbusa', matchTo: 1 });
    while (state.matchWinner === -1) {
      const { phase, turn } = state;
      // A game can end without a match winner, as a draw does, and then the match goes on.
      if (phase === 'over') state = tawlaStep(state, { type: 'next-game' });
      else if (phase !== 'move') state = tawlaStep(state, { type: phase, dice: [die(), die()] });
      else {
        // Seat 0 plays easy and seat 1 normal. When no move is possible the list is empty, and the
        // turn is simply ended.
        const steps = chooseTawlaTurn(state, levels[turn], random);
        state = steps.reduce((game, step) => tawlaStep(game, { type: 'step', step }), state);
        state = tawlaStep(state, { type: 'end' });
      }
    }
    wins[state.matchWinner] += 1;
  });
  // Of 40 matches, 30 to 10 is not enough; 31 to 9 is.
  expect(wins[1]).toBeGreaterThan(3 * wins[0]);
});
