/*
 * Plays a kingdom through its cycle of calling a contract and settling its points, then checks who
 * wins alone and in pairs. Calls and settlements that are out of order must return the same state
 * object. The last test runs complete random games.
 */
import { cards } from '@/cards/trick/test-cards';
import { forSeeds } from '@/tools/jest/seeds';

import {
  callable,
  callContract,
  contractsLeft,
  kingdomWinners,
  kingOf,
  partnerWinners,
  settle,
  sevenOfHearts,
  startKingdom,
  teamOutcome,
  TRIX_CONTRACTS,
} from './kingdom';
import { playRandomTrix } from './test-trix';

test('each king calls his five contracts, then the next seat is king', () => {
  let state = startKingdom(2);
  expect(callable(state)).toEqual(TRIX_CONTRACTS);
  expect(settle(state, [1, 1, 1, 1])).toBe(state);
  expect(callContract(state, 1, 'king')).toBe(state);
  for (let index = 0; index < 20; index += 1) {
    expect([state.king, contractsLeft(state)]).toEqual([kingOf(index, 2), 20 - index]);
    const called = callContract(state, state.king, callable(state)[0]);
    expect(callContract(called, state.king, 'ladder')).toBe(called);
    // Seat 3 has no entry and counts as 0, so twenty rounds give 20, 40, 60 and 0.
    state = settle(called, [1, 2, 3]);
    // The settled contract is gone from that king's list, and after a fifth one the king has
    // changed or the game is over.
    expect(callContract(state, called.king, called.current!)).toBe(state);
  }
  expect(state).toMatchObject({ finished: true, king: 1, scores: [20, 40, 60, 0] });
  expect(kingdomWinners(state)).toEqual([2]);
  expect(partnerWinners(state)).toEqual([0, 2]);
  const level = { ...state, scores: [10, 30, 30, 10] };
  expect(kingdomWinners(level)).toEqual([1, 2]);
  expect(partnerWinners(level)).toEqual([0, 1, 2, 3]);
});

// In the second row side 0 leads by 120 to -40 but loses, because its -80 is lower than the other
// side's -70. In the third row both sides have a lowest score of -50, so the totals decide.
test.each([
  [[-80, 30, 200, -70], 'sum', [120, -40], 0, [1, 2, 1, 2]],
  [[-80, 30, 200, -70], 'worstLoses', [120, -40], 1, [2, 1, 2, 1]],
  [[-50, -50, 10, 100], 'worstLoses', [-40, 50], 1, [2, 1, 2, 1]],
  [[10, 20, 10, 0], 'sum', [20, 20], null, [1, 1, 1, 1]],
] as const)(
  'the winning side of the scores %j under "%s"',
  (scores, mode, totals, winner, places) => {
    const outcome = teamOutcome(scores, undefined, mode);
    expect(outcome).toEqual({ totals, winner, tie: winner === null, places });
  },
);

test.each([
  ['firstKing', () => startKingdom(4)],
  ['firstKing', () => kingOf(0, -1)],
  ['contract', () => kingOf(20)],
  ['hands', () => sevenOfHearts([cards('h8')])],
])('a wrong argument fails with "%s"', (message, act) => {
  expect(act).toThrow(new RangeError(message));
});

test('the points of a whole game add up to zero', () => {
  forSeeds(2000, (random) => {
    // Penalties and the ladder's rewards have to cancel out over the twenty contracts.
    const game = playRandomTrix(random);
    expect(game.scores.reduce((total, score) => total + score, 0)).toBe(0);
    expect(game.history).toHaveLength(20);
  });
});
