/*
 * Checks what the players see of a match: status and result lines, the dice on show, and the paths
 * of moving checkers. Helpers start from a new game or a set-up board and run actions through
 * `tawlaStep`, so each action must fit the phase that the one before it left. The text functions
 * take a whole snapshot, which `match` builds around a game; the dice and flight functions take
 * the game itself. Flights come from comparing a game before and after a change, and the resting
 * checkers are worked out from those flights.
 */
import { restingCheckers } from '@/games/tawla/board/resting-checkers';
import type { TawlaSnapshot } from '@/games/tawla/record';
import { tawlaStep, type TawlaAction } from '@/games/tawla/rules/match';
import { newTawla, type TawlaState } from '@/games/tawla/rules/state';
import { standing } from '@/games/tawla/rules/test-play';

import { shownDice } from './dice';
import { flightsBetween } from './flights';
import { lastTurnLine, scoringLine, type StatusContext, statusLine } from './lines';

const match = (
  game: TawlaState,
  opponent: TawlaSnapshot['opponent'] = 'person',
): TawlaSnapshot => ({
  id: '',
  roster: ['Rami', 'Dana'].map((name, face) => ({ id: name, name, face })),
  opponent,
  level: 'easy',
  game,
  revision: 1,
  startedAt: null,
  finishedAt: null,
});
/**
 * `reduce` also hands over an index and the array, so this relies on `tawlaStep` taking just a
 * state and an action.
 */
const after = (game: TawlaState, ...actions: TawlaAction[]) => actions.reduce(tawlaStep, game);
const step = (from: number, to: number, die: number): TawlaAction => ({
  type: 'step',
  step: { from, to, die },
});
/**
 * Removes the invisible Unicode marks that isolate text of another writing direction, so that the
 * expected lines can be written without them.
 */
const plain = (text: string) => text.replace(/[\u2066-\u2069]/g, '');

/**
 * The first die belongs to seat 0 and the second to seat 1: 2 and 5 let Dana start, and equal dice
 * leave the opening undecided.
 */
const opened = (...dice: number[]) => after(newTawla(), { type: 'opening', dice });
const idle: StatusContext = { computerPlays: false, effect: null, done: false, picked: false };
const rolled = after(opened(5, 2), { type: 'roll', dice: [6, 1] });
const waiting = after(standing({ own: { 25: 1, 6: 14 } }), { type: 'roll', dice: [2, 1] });

// The third column overrides `idle`. Several rows share one game, which shows what takes
// precedence: with `done` set, a `pin` effect still replaces the hint to tap Done.
test.each<[string, TawlaSnapshot, Partial<StatusContext>]>([
  ['Each player rolls one die; the higher starts.', match(newTawla()), {}],
  ['4 and 4: a tie, roll again', match(opened(4, 4)), {}],
  ["Dana starts (5 against 2) · Dana's turn", match(opened(2, 5)), {}],
  ['You start (5 against 2) · Your turn', match(opened(5, 2), 'computer'), {}],
  ['The computer is playing…', match(opened(2, 5), 'computer'), { computerPlays: true }],
  ['Pick a checker to move', match(rolled), {}],
  ['Pick where it lands', match(rolled), { picked: true }],
  ['No moves left: tap Done', match(rolled), { done: true }],
  ['Trapped!', match(rolled), { done: true, effect: 'pin' }],
  ['No move with this roll; the turn passes', match({ ...rolled, passed: true }), { done: true }],
  ['Bring in the checker on the bar first', match(waiting), {}],
])('the players read "%s"', (line, saved, moment) => {
  expect(plain(statusLine(saved, { ...idle, ...moment }, 'en'))).toBe(line);
});

test('the last turn is described in the numbering of the seat that played it', () => {
  // Seat 1 enters on its own point 22, which is absolute point 3, and goes on to 20, absolute 5.
  // Absolute numbers would give Bar/3 3/5.
  const start = standing({ turn: 1, own: { 25: 1, 6: 14 }, other: { 4: 15 } });
  const game = after(start, { type: 'roll', dice: [3, 2] }, step(25, 22, 3), step(22, 20, 2), {
    type: 'end',
  });
  expect(plain(lastTurnLine(match(game), 'en'))).toBe('Dana: سي دو · Bar/22  22/20');
  expect(lastTurnLine(match(newTawla()), 'en')).toBe('');
});

test('Arabic has its own form for two points', () => {
  expect(plain(scoringLine(match(rolled), 1, 2, 'ar'))).toBe('Dana: نقطتين');
  expect(plain(scoringLine(match(rolled, 'computer'), 0, 2, 'en'))).toBe('You score 2 points');
});

test('played dice are marked, and those of a double come first', () => {
  const used = (game: TawlaState) => shownDice(game).map((die) => die.used);
  expect(used(after(rolled, step(8, 7, 1)))).toEqual([false, true]);
  const double = after(opened(5, 2), { type: 'roll', dice: [1, 1] });
  // A double gives four equal dice. Nothing tells them apart, so two played ones mark the first
  // two places, whereas 6 and 1 keep their rolled order above.
  expect(used(after(double, step(8, 7, 1), step(8, 7, 1)))).toEqual([true, true, false, false]);
});

test('each change animates only the checkers that it has moved', () => {
  const first = after(rolled, step(13, 7, 6));
  const second = after(first, step(7, 6, 1));
  expect(flightsBetween(rolled, first)).toEqual([{ seat: 0, path: [13, 7] }]);
  expect(flightsBetween(rolled, second)).toEqual([{ seat: 0, path: [13, 7, 6] }]);
  expect(flightsBetween(second, after(second, { type: 'end' }))).toEqual([]);
  expect(flightsBetween(second, after(second, { type: 'undo' }))).toEqual([]);

  // The computer's turn is one change, and seat 1 counts the other way round.
  const computer = after(opened(2, 5), { type: 'roll', dice: [3, 1] });
  // In absolute points, 8/5 is 17 to 20 and 6/5 is 19 to 20. The flights must still be found after
  // `end` has closed the turn.
  const played = after(computer, step(8, 5, 3), step(6, 5, 1), { type: 'end' });
  expect(flightsBetween(computer, played)).toEqual([
    { seat: 1, path: [17, 20] },
    { seat: 1, path: [19, 20] },
  ]);

  const double = after(opened(5, 2), { type: 'roll', dice: [3, 3] });
  // The steps of the two checkers alternate, yet each checker has to get one joined path over 10.
  const pair = [step(13, 10, 3), step(13, 10, 3), step(10, 7, 3), step(10, 7, 3)];
  expect(flightsBetween(double, after(double, ...pair, { type: 'end' }))).toEqual([
    { seat: 0, path: [13, 10, 7] },
    { seat: 0, path: [13, 10, 7] },
  ]);
});

test('while checkers move, the others stand as before: also one that is hit, and those borne off', () => {
  const resting = (before: TawlaState, ...steps: TawlaAction[]) =>
    restingCheckers({ before, checkers: flightsBetween(before, after(before, ...steps)) });

  const attack = after(standing({ own: { 8: 2, 25: 1 }, other: { 23: 1 } }), {
    type: 'roll',
    dice: [2, 1],
  });
  // Point 8 already lacks the checker in flight and point 7 does not have it yet. The hit checker
  // stays on 23 and is not on the bar.
  const { points, bar } = resting(attack, step(25, 23, 2), step(8, 7, 1));
  expect(points[23]).toEqual({ owner: 1, count: 1, pinned: -1 });
  expect([points[8].count, points[7].count]).toEqual([1, 0]);
  expect(bar).toEqual([0, 0]);

  // The 13 checkers missing from the board count as borne off. The one in flight does not make it
  // 14 yet.
  const home = after(standing({ own: { 6: 2 } }), { type: 'roll', dice: [6, 5] });
  expect(resting(home, step(6, 0, 6))).toMatchObject({ off: [13, 15] });
});
