/*
 * Drives the rules of the timed games purely through `startTimed` and `timedStep`, with made-up
 * times instead of a real clock. One test plays random games to their end and checks the totals;
 * the others pin exact points, clock values and refused actions. The helpers below build actions
 * and chain them, each starting from the state that the last one returned.
 */
import { forSeeds } from '@/tools/jest/seeds';

import {
  startTimed,
  TIMED_TURN_MS,
  type TimedAction,
  type TimedMode,
  timedRemaining,
  type TimedState,
  timedStep,
} from './rules';

/**
 * Eight names are the most that "yesno" accepts, so adding one more makes an invalid list.
 */
const names = ['Rami', 'Dana', 'Sami', 'Lina', 'Omar', 'Nour', 'Sama', 'Ziad'];
const modes: readonly TimedMode[] = ['charades', 'yesno', 'banned'];
const play = (state: TimedState, ...actions: TimedAction[]) => actions.reduce(timedStep, state);
/**
 * `Extract` limits `type` to the actions that carry a time.
 */
const at = (type: Extract<TimedAction, { now: number }>['type'], now: number): TimedAction => ({
  type,
  now,
});
const confirm: TimedAction = { type: 'confirm' };
const next: TimedAction = { type: 'next' };
const title = (secret: string): TimedAction => ({ type: 'prepare', secret });

/** Returns a game whose first turn began at time 0. */
const playing = (mode: TimedMode) =>
  play(startTimed(names.slice(0, 2), mode), title('Titanic'), at('start', 0));

test('every game ends after its last turn, and the scores are the sums of what the turns earned', () => {
  forSeeds(2000, (random, seed) => {
    const mode = modes[seed % 3];
    // "yesno" gets 2 to 8 players, depending on the seed; the team modes need exactly 2.
    const players = names.slice(0, mode === 'yesno' ? 2 + (seed % 7) : 2);
    let game = startTimed(players, mode);
    const earned = players.map(() => 0);
    const clocks: number[] = [];
    let turns = 0;
    let now = 0;
    for (let steps = 0; game.phase !== 'finished'; steps += 1) {
      // Random actions might never finish a game if a rule broke, so this ends the loop with an
      // error.
      if (steps > 5000) throw new Error('The game does not end.');
      now += Math.floor(random() * 15_000);
      const type = (
        ['start', 'tick', 'pause', 'resume', 'claim', 'reject', 'correct', 'skip'] as const
      )[Math.floor(random() * 8)];
      const before = game;
      // The title is offered after each action. It has an effect only in the "prepare" phase and
      // is ignored in the others.
      game = play(game, random() < 0.2 ? confirm : at(type, now), title('Titanic'));
      // The award must be read on entering "result", because "next" resets it when another turn
      // follows.
      if (before.phase !== 'result' && game.phase === 'result') {
        earned[game.turn] += game.award;
        turns += 1;
        game = timedStep(game, next);
      }
      clocks.push(timedRemaining(game, now));
    }
    // Each player has one turn in "yesno"; two teams have two turns each.
    expect(turns).toBe(mode === 'yesno' ? players.length : 4);
    expect(game.scores).toEqual(earned);
    expect(clocks.filter((left) => left < 0 || left > TIMED_TURN_MS)).toEqual([]);
  });
});

// The limit is exact: 59,999 still counts and 60,000 is too late. After the false claim at 100
// there are 59,900 left, so rejecting it at 9 sets the deadline to 59,909. A claim at 42,500
// leaves 17,500, and the 42.5 seconds survived are rounded down to 42.
test.each<[string, TimedMode, TimedAction[], number]>([
  ['a film that was guessed', 'charades', [at('correct', 59_999)], 1],
  ['a film that was skipped', 'charades', [at('skip', 100)], 0],
  ['a film guessed too late', 'charades', [at('correct', 60_000)], 0],
  ['a word said by mistake', 'banned', [at('claim', 100), confirm], 0],
  [
    'a word guessed after a false claim',
    'banned',
    [at('claim', 100), at('reject', 9), at('correct', 9)],
    1,
  ],
  ['a "yes" after 42.5 seconds', 'yesno', [at('claim', 42_500), confirm], 42],
  ['a whole minute without a "yes"', 'yesno', [at('tick', 60_000)], 60],
  ['a "yes" claimed too late', 'yesno', [at('claim', 60_000), confirm], 60],
])('the points for %s', (_case, mode, actions, award) => {
  expect(play(playing(mode), ...actions)).toMatchObject({
    phase: 'result',
    award,
    scores: [award, 0],
  });
});

test('the clock stops while the game is paused or the players judge a claim', () => {
  const game = playing('yesno');
  // A time before the start is capped at the full minute, and one after the deadline gives 0.
  expect([-5, 30_000, 70_000].map((now) => timedRemaining(game, now))).toEqual([60_000, 30_000, 0]);
  expect(timedStep(game, at('tick', 59_999))).toBe(game);
  const paused = play(game, at('pause', 20_000));
  expect(timedRemaining(paused, 500_000)).toBe(40_000);
  // The pause at 20,000 left 40,000, which is added to the time of resuming.
  expect(play(paused, at('resume', 500_000)).deadline).toBe(540_000);
  // The claim left 17,500, so the clock that restarts at 100,000 runs until 117,500.
  expect(play(game, at('claim', 42_500), at('reject', 100_000)).deadline).toBe(117_500);
});

test('the next turn belongs to the other team, which gets a new title', () => {
  const turn = play(playing('charades'), at('correct', 5000), next);
  expect(turn).toMatchObject({ turn: 1, round: 1, phase: 'prepare', secret: '', award: 0 });
  // The 82 characters fit because the spaces are trimmed before the length is checked.
  expect(play(turn, title(` ${'x'.repeat(80)} `))).toMatchObject({ secret: 'x'.repeat(80) });
  const rest = [title('Nemo'), at('start', 0), at('skip', 1), next];
  // Three more turns complete the four rounds. `round` stays at 3, as finishing does not advance
  // it.
  expect(play(turn, ...rest, ...rest, ...rest)).toMatchObject({ phase: 'finished', round: 3 });
});

test('an action that is not allowed returns the same state, and invalid names start no game', () => {
  const preparing = startTimed([' Mint ', 'Fire'], 'charades');
  expect(preparing.players).toEqual(['Mint', 'Fire']);
  const judging = play(playing('banned'), at('claim', 5));
  const refused: [TimedState, TimedAction][] = [
    [preparing, title('  ')],
    [preparing, title('x'.repeat(81))],
    [preparing, at('start', 0)],
    [playing('charades'), at('claim', 5)],
    [playing('yesno'), at('correct', 5)],
    [playing('yesno'), at('skip', 5)],
    [playing('yesno'), at('tick', NaN)],
    [playing('banned'), next],
    [judging, at('pause', 6)],
    [judging, at('correct', 6)],
  ];
  // `toBe` compares identity: a refused action must return the very same object, not an equal
  // copy.
  for (const [state, action] of refused) expect(timedStep(state, action)).toBe(state);
  expect(() => startTimed(['Mint', 'mint'], 'banned')).toThrow('players');
  expect(() => startTimed(names.slice(0, 3), 'charades')).toThrow('players');
  expect(() => startTimed([...names, 'Hala'], 'yesno')).toThrow('players');
});
