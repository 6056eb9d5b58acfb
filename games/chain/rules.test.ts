/*
 * Checks the rules of the word chain by feeding actions to `chainStep` and comparing the states
 * that come out. `play` runs a list of actions from a given state, and the small helpers beside it
 * build those actions. No test waits for real time, because the clock is just the `now` inside an
 * action. One test plays random games to their end, others follow single turns, deadlines and
 * refused actions, and the last two cover how words are normalised and accepted.
 */
import { forSeeds } from '@/tools/jest/seeds';

import {
  CHAIN_RECALL_MS,
  type ChainAction,
  type ChainState,
  chainStep,
  chainWord,
  newChainWord,
  startChain,
} from './rules';

/**
 * Eight names are the most that `startChain` takes, so one more makes an invalid list.
 */
const names = ['Rami', 'Dana', 'Sami', 'Lina', 'Omar', 'Nour', 'Sama', 'Ziad'];
const play = (state: ChainState, ...actions: ChainAction[]) => actions.reduce(chainStep, state);
const at = (type: 'start' | 'tick' | 'pause' | 'resume' | 'recited', now: number): ChainAction => ({
  type,
  now,
});
const wrong: ChainAction = { type: 'wrong' };
const correct = (word: string): ChainAction => ({ type: 'correct', word });
/** The turn of a player who recited the chain within the time. */
const turn = (verdict: ChainAction) => [at('start', 0), at('recited', 5000), verdict];

test('every game ends with one player left and a chain of different words', () => {
  forSeeds(2000, (random, seed) => {
    // Gives 2 to 8 players: seed 9, for example, starts a game of 4.
    let game = startChain(names.slice(0, 2 + (seed % 7)));
    let now = 0;
    for (let steps = 0; game.phase !== 'finished'; steps += 1) {
      if (steps > 5000) throw new Error('The game does not end.');
      if (!game.alive[game.turn]) throw new Error('The phone went to a player who is out.');
      now += Math.floor(random() * 8000);
      // `fromCharCode` drops the fraction, which leaves two letters from a to z. With 676 such
      // words a repeat can come up; it is refused and the game stays in `judge` until a later
      // verdict settles the turn.
      const letters = String.fromCharCode(97 + random() * 26, 97 + random() * 26);
      // The same three actions suit whatever phase the game is in, since those that do not apply
      // return the state unchanged.
      const actions: ChainAction[] = [
        at(game.phase === 'paused' ? 'resume' : 'start', now),
        at(random() < 0.2 ? 'pause' : 'recited', now),
        random() < 0.2 ? wrong : correct(letters),
      ];
      game = actions.reduce(chainStep, game);
    }
    expect(game.alive.filter(Boolean)).toHaveLength(1);
    expect(new Set(game.words).size).toBe(game.words.length);
  });
});

test('players who are out get no more turns, and the last one left wins', () => {
  const three = startChain(names.slice(0, 3));
  // Seat 0 says bread, seat 1 is put out, and seat 2 says salt. The search for the next player
  // then wraps round to seat 0.
  const later = play(three, ...turn(correct('Bread')), ...turn(wrong), ...turn(correct('salt')));
  expect(later).toMatchObject({
    alive: [true, false, true],
    turn: 0,
    phase: 'handoff',
    words: ['bread', 'salt'],
    remaining: CHAIN_RECALL_MS,
  });
  // The deadline is 0 + 20,000, and a tick at exactly that time already counts as late. `turn`
  // stays on the player who has just gone out, so it does not name the winner.
  const end = play(later, at('start', 0), at('tick', CHAIN_RECALL_MS));
  expect(end).toMatchObject({ alive: [false, false, true], turn: 0, phase: 'finished' });
  for (const action of turn(wrong)) expect(chainStep(end, action)).toBe(end);
});

test('a pause stops the clock, and a player who taps after the deadline is out', () => {
  const begun = play(startChain(names.slice(0, 2)), ...turn(correct('bread')));
  const reciting = play(begun, at('start', 1000));
  // The last millisecond in time: the deadline is 21,000, so this is 20,999.
  const last = 1000 + CHAIN_RECALL_MS - 1;
  expect(chainStep(reciting, at('tick', last))).toBe(reciting);
  expect(play(reciting, at('recited', last)).phase).toBe('judge');
  for (const type of ['tick', 'pause', 'recited'] as const) {
    expect(play(reciting, at(type, last + 1)).alive).toEqual([true, false]);
  }
  // 21,000 − 16,000 leaves 5,000, and resuming at 90,000 moves the deadline to 95,000.
  const paused = play(reciting, at('pause', 16_000));
  expect(paused).toMatchObject({ phase: 'paused', remaining: 5000 });
  expect(play(paused, at('resume', 90_000))).toMatchObject({ phase: 'recall', deadline: 95_000 });
});

test('nobody is out before the first word: a player who thinks too long about it can still say it', () => {
  const thinking = play(startChain(names.slice(0, 2)), at('start', 0));
  for (const type of ['tick', 'pause', 'recited'] as const) {
    const late = play(thinking, at(type, CHAIN_RECALL_MS));
    expect(late).toMatchObject({ phase: 'judge', turn: 0, alive: [true, true] });
    expect(play(late, correct('bread'))).toMatchObject({ turn: 1, words: ['bread'] });
    expect(play(late, wrong)).toMatchObject({ phase: 'handoff', turn: 1, alive: [true, true] });
  }
});

test('an action that is not allowed returns the same state, and invalid names start no game', () => {
  const fresh = startChain(names.slice(0, 2));
  const reciting = play(fresh, at('start', 0));
  // The chain holds the first word without its hamza, so the plain spelling below is a repeat.
  const judging = play(fresh, ...turn(correct('أكل')), at('start', 0), at('recited', 1));
  // `toBe` compares identity, so an equal copy would fail. Without the check for finite times, the
  // tick at Infinity would pass the deadline.
  const refused: [ChainState, ChainAction][] = [
    [fresh, at('pause', 0)],
    [fresh, wrong],
    [reciting, at('start', 5)],
    [reciting, at('tick', NaN)],
    [reciting, at('tick', Infinity)],
    [reciting, correct('word')],
    [judging, correct('اكل')],
    [judging, correct('two words')],
  ];
  for (const [state, action] of refused) expect(chainStep(state, action)).toBe(state);
  expect(() => startChain(['Sam', ' sam '])).toThrow('players');
  expect(() => startChain([...names, 'Hala'])).toThrow('players');
});

// Composing comes before the marks are removed. That is why waw with a separate hamza becomes one
// letter and keeps it, while the dotless ya has no such composed form and loses its hamza as a
// mark.
test.each([
  ['  Bread ', 'bread'],
  ['خُبْزٌ', 'خبز'],
  ['قهـــوة', 'قهوة'],
  ['إجاص', 'اجاص'],
  ['ا\u0653ذار', 'اذار'],
  ['مستشفى', 'مستشفي'],
  ['سؤال', 'سؤال'],
  ['و\u0654', 'ؤ'],
  ['ى\u0654', 'ي'],
])('the word "%s" is stored as "%s"', (typed, kept) => {
  expect(chainWord(typed)).toBe(kept);
});

// The limit counts code points, not UTF-16 units, so 24 letters that fill 48 units still fit.
test.each([
  ['24 letters', 'x'.repeat(24), true],
  ['25 letters', 'x'.repeat(25), false],
  ['24 letters that take two characters each', '𐐨'.repeat(24), true],
  ['a digit', 'mp3', false],
  ['a hyphen', 'e-mail', false],
  ['only blanks', '  ', false],
  ['a word of the chain in capitals', 'SALT', false],
])('whether the chain accepts a word: %s', (_case, typed, fits) => {
  expect(newChainWord(typed, ['salt']) !== null).toBe(fits);
});
