/*
 * Tests the rules without a screen: `play` applies a list of actions to a state, one after the
 * other. The states built at the top are shared by the tests, which works because `writeStep`
 * returns a new record and leaves the old one as it was.
 */
import { shuffleAuthors, startWrite, type WriteAction, type WriteState, writeStep } from './rules';

const play = (state: WriteState, ...actions: WriteAction[]) => actions.reduce(writeStep, state);
const three = startWrite([' Rami ', 'Dana', 'Sami']);
const open: WriteAction = { type: 'open' };
const next: WriteAction = { type: 'next' };
const write = (answer: string, order?: number[]): WriteAction => ({ type: 'write', answer, order });
const guess = (...authors: number[]): WriteAction => ({ type: 'guess', authors });

/**
 * Stops while the last player is writing, after one answer that needs trimming and one of the
 * greatest length allowed.
 */
const written = play(three, open, write(' tea '), open, write('x'.repeat(120)), open);
const guessing = play(written, write('figs', [2, 0, 1]), open);
/**
 * The answers are shown in the order 2, 0, 1. Seat 0 sees those of 2 and 1 and names both
 * correctly. Seat 1 sees 2 and 0 but names 0 and 2, so neither is right. Seat 2 sees 0 and 1 and
 * is right twice, which gives the awards 2, 0, 2.
 */
const round = [guess(2, 1), open, guess(0, 2), open, guess(0, 1)];

test('a player earns a point for each author they guess correctly', () => {
  expect(three).toMatchObject({ players: ['Rami', 'Dana', 'Sami'], phase: 'write-handoff' });
  expect(guessing).toMatchObject({ turn: 0, answers: ['tea', 'x'.repeat(120), 'figs'] });
  const result = play(guessing, ...round);
  expect(result).toMatchObject({ phase: 'result', awards: [2, 0, 2], scores: [2, 0, 2], turn: 2 });
  expect(play(result, next)).toMatchObject({
    round: 1,
    phase: 'write-handoff',
    turn: 0,
    answers: [],
    order: [],
    guesses: [],
    awards: [],
    scores: [2, 0, 2],
  });
  const last = { ...result, round: 2 };
  expect(play(last, next)).toEqual({ ...last, phase: 'finished' });
});

test('an action that is not allowed returns the same state', () => {
  // In `guessing` it is the turn of seat 0, so `guess(0, 1)` is refused because the player names
  // themselves.
  const refused: [WriteState, WriteAction][] = [
    [three, write('too early')],
    [three, next],
    [written, open],
    [written, write('  ')],
    [written, write('x'.repeat(121))],
    [written, write('figs', [0, 1, 1])],
    [written, write('figs', [0, 1])],
    [written, write('figs', [1, 2, 3])],
    [guessing, guess(0, 1)],
    [guessing, guess(1, 1)],
    [guessing, guess(1)],
    [guessing, guess(1, 2, 0)],
    [guessing, guess(1, 3)],
  ];
  // `toBe` demands the very same object, so an equal copy would fail.
  for (const [state, action] of refused) expect(writeStep(state, action)).toBe(state);
});

test('the answers are shuffled after the last player has written', () => {
  expect(play(written, write('figs')).order.toSorted()).toEqual([0, 1, 2]);
  expect(shuffleAuthors(4, () => 0)).toEqual([1, 2, 3, 0]);
});

test.each([
  ['two names', ['Rami', 'Dana']],
  ['nine names', Array.from('abcdefghi')],
  ['the same name in small letters and capitals', ['Ida', 'ida', 'Sami']],
  ['a blank name', ['Rami', 'Dana', ' ']],
])('no game starts with %s', (_case, names) => {
  expect(() => startWrite(names)).toThrow('players');
});
