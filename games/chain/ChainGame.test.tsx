/*
 * Plays the word chain through its screen, by pressing buttons and typing as the players would.
 * The helpers stand for one move each, and the order in which they are called is the order in
 * which the phone goes round. Time is simulated, so that the limit for reciting passes at once.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { openGameHistory, readGameHistory } from '@/games/history/game-history';

import { ChainGame } from './ChainGame';

const onExit = jest.fn();
const onStep = jest.fn();

// The fake timers must be in place before the game is rendered, or its clock would run in real
// time.
beforeEach(() => {
  jest.useFakeTimers();
  render(<ChainGame lang="en" onExit={onExit} onStep={onStep} />);
});

const press = (...names: string[]) =>
  names.forEach((name) => fireEvent.press(screen.getByRole('button', { name })));
const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);
/**
 * Wrapped in `act`, so that the updates caused by the clock are on the screen before the next
 * check.
 */
const wait = (seconds: number) => act(() => jest.advanceTimersByTime(seconds * 1000));
const recite = () => press('I have the phone', 'Done — let the group check');

/**
 * The roster begins with two empty fields, so only the names from the third on need a new one.
 */
const start = (...names: string[]) => {
  names.slice(2).forEach(() => press('Add player'));
  names.forEach((name, seat) => type(`Player ${seat + 1}`, name));
  press("Let's play");
};

test('the chain is hidden while a player recites it, and accepts only a new word', () => {
  press("Let's play");
  expect(screen.getByRole('alert')).toHaveTextContent(/different player names/);
  start('Rima', 'Sami');
  recite();
  expect(screen.getByText('—')).toBeVisible();
  // The spaces and the capital letter are there on purpose: the chain shows the word as “lantern”.
  type('New word', ' Lantern ');
  press('Correct — add and pass', 'I have the phone');
  expect(screen.queryByText(/lantern/)).toBeNull();
  press('Done — let the group check');
  expect(screen.getByText(/lantern/)).toBeVisible();

  type('New word', 'LANTERN');
  press('Correct — add and pass');
  expect(screen.getByRole('alert')).toHaveTextContent(/one new word/);
  // A refused word stays in the field, so that the player can correct it.
  expect(screen.getByLabelText('New word').props.value).toBe('LANTERN');
  type('New word', 'tea');
  expect(screen.queryByRole('alert')).toBeNull();
  press('Correct — add and pass');
  recite();
  // The pattern leaves room round the arrow, because each word passes through `isolate` before
  // they are joined.
  expect(screen.getByText(/lantern.* → .*tea/)).toBeVisible();
});

test('a player who makes a mistake or takes too long is out, and every game enters the history', async () => {
  const add = (word: string) => {
    type('New word', word);
    press('Correct — add and pass');
  };
  start('Rima', 'Sami', 'Nour');
  press('I have the phone');
  wait(21);
  // There was nothing to recite yet, so nobody is out, and nobody can win without a word.
  expect(screen.queryByRole('button', { name: 'Wrong — eliminate' })).toBeNull();
  add('bread');
  recite();
  press('Wrong — eliminate', 'I have the phone');
  // After 19 seconds one is left. Two more go past the limit, which puts Nour out and leaves Rima
  // as the winner.
  wait(19);
  expect(screen.getByText('1')).toBeVisible();
  wait(2);
  expect(screen.getByRole('heading', { name: 'Winner' })).toBeVisible();
  expect(screen.getByText('Rima')).toBeVisible();

  press('Play again', "Let's play");
  recite();
  add('tea');
  recite();
  press('Wrong — eliminate');
  recite();
  press('Wrong — eliminate');
  wait(1);
  // Reading the history is asynchronous and must not wait for a simulated clock.
  jest.useRealTimers();
  await act(async () => undefined);
  const kept = await readGameHistory(await openGameHistory());
  expect(kept.map(({ players }) => players.map(({ name, score }) => `${name} ${score}`))).toEqual([
    ['Rima 1', 'Sami 0', 'Nour 0'],
    ['Rima 1', 'Sami 0', 'Nour 0'],
  ]);
});
