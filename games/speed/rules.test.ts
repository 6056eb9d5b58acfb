/*
 * Tests the solo game as a pure state machine: each case starts a state, feeds it actions with
 * made-up times and looks at the result. No real clock or timer is involved, so a deadline is
 * reached just by passing a later `now`. `toBe` checks for the identical object, which is how
 * `speedStep` signals that nothing changed.
 */
import { type SpeedAction, speedRemaining, type SpeedState, speedStep, startSpeed } from './rules';

/**
 * An arbitrary start time; a game started here has its deadline at T + 30_000.
 */
const T = 1_000_000;
const play = (state: SpeedState, ...actions: SpeedAction[]) => actions.reduce(speedStep, state);
const answer = (choice: number, now = T): SpeedAction => ({ type: 'answer', choice, now });
const next: SpeedAction = { type: 'next', now: T };

test.each([
  [[], T],
  [[1, 4], T],
  [[1, 0.5], T],
  [[1, 2], NaN],
])('no game starts with the correct positions %p at the time %p', (keys, now) => {
  // The call is wrapped in a function so that `expect` can catch the error.
  expect(() => startSpeed(keys, now)).toThrow('quiz');
});

test('correct endings count, and the last answer ends the game and keeps the time left', () => {
  // The second answer is 2 where 0 is correct, so it is recorded without a point.
  const asked = play(startSpeed([1, 0, 3], T), answer(1), next, answer(2), next);
  expect(asked).toMatchObject({ phase: 'answer', score: 1, answers: [1, 2] });
  // 12 of the 30 seconds are used, which leaves 18_000.
  const over = play(asked, answer(3, T + 12_000));
  expect(over).toMatchObject({ phase: 'finished', score: 2, remaining: 18_000 });
  expect(speedStep(over, answer(3))).toBe(over);
});

test('at the deadline the game is over, and a late answer does not count', () => {
  const state = startSpeed([1, 0], T);
  expect(speedStep(state, { type: 'tick', now: T + 29_999 })).toBe(state);
  const over = { phase: 'finished', remaining: 0, answers: [], score: 0 };
  expect(speedStep(state, { type: 'tick', now: T + 30_000 })).toMatchObject(over);
  expect(speedStep(state, answer(1, T + 30_001))).toMatchObject(over);
});

test('after a pause, the game returns to the same phase with the same time left', () => {
  const paused = play(startSpeed([1, 0], T), answer(1), { type: 'pause', now: T + 15_000 });
  // The old deadline has long passed, but a paused game reads `remaining` instead.
  expect(speedRemaining(paused, T + 900_000)).toBe(15_000);
  const resumed = play(paused, { type: 'resume', now: T + 900_000 });
  // The new deadline is T + 900_000 + 15_000.
  expect(resumed).toMatchObject({ phase: 'feedback', deadline: T + 915_000 });
});

test('an action that is not allowed returns the same state', () => {
  const answering = startSpeed([1, 0], T);
  const paused = play(answering, { type: 'pause', now: T });
  const feedback = play(answering, answer(0));
  for (const [state, action] of [
    [answering, next],
    [answering, { type: 'resume', now: T }],
    [answering, answer(4)],
    [answering, answer(1, Infinity)],
    [paused, { type: 'pause', now: T + 60_000 }],
    [paused, answer(1)],
    [feedback, answer(1)],
  ] as const) {
    expect(speedStep(state, action)).toBe(state);
  }
});
