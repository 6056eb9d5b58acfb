/*
 * Plays whole games through the rendered screen, finding fields and buttons by the labels a player
 * reads. The helpers at the top drive the setup and the turns, and depend on the order of the
 * screens: names first, then for each player taking the phone and answering. Between them the
 * tests cover scoring, the saved history, the checks on the host's input, and leaving.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { GestureResponderEvent } from 'react-native';

import { openGameHistory, readGameHistory } from '@/games/history/game-history';
import { proverbs } from '@/games/questions/proverbs';
import { touchPause } from '@/platform/touch-pause';

import { PartyGame } from './PartyGame';

const onExit = jest.fn();
const onStep = jest.fn();

beforeEach(() => jest.clearAllMocks());

const open = (props: { mode: 'proverb' | 'number'; duel?: boolean }) =>
  render(<PartyGame {...props} lang="en" onExit={onExit} onStep={onStep} />);
/**
 * Presses the buttons one after the other. Each is looked up only when its turn comes, so a later
 * name may belong to a screen that an earlier press opens.
 */
const press = (...names: string[]) =>
  names.forEach((name) => fireEvent.press(screen.getByRole('button', { name })));
const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);
const start = () => {
  type('Player 1', 'Rima');
  type('Player 2', 'Sami');
  press("Let's play");
};
/**
 * One full turn of number guessing; it has to begin on the screen that hands over the phone.
 */
const guess = (text: string) => {
  press('I have the phone');
  type('Your guess', text);
  press('Lock my answer');
};

test('the duel: two players, five proverbs, one right answer each time', async () => {
  open({ mode: 'proverb', duel: true });
  expect(screen.queryByRole('button', { name: 'Add player' })).toBeNull();
  press("Let's play");
  expect(await screen.findByRole('alert')).toHaveTextContent(/different player names/);
  start();
  for (let round = 1; round <= 5; round += 1) {
    press('I have the phone');
    // The deal is random, so the proverb is recognised by the prompt on the screen. The first
    // player then gives its answer and the second a wrong ending, which makes it 5 to 0 after five
    // rounds.
    const proverb = proverbs.en.find(({ prompt }) => screen.queryByText(prompt))!;
    press(proverb.answer, 'I have the phone');
    press(
      proverb.choices.find((ending) => ending !== proverb.answer)!,
      'Reveal answers',
    );
    expect(screen.getByText('+1')).toBeVisible();
    expect(screen.getByText('+0')).toBeVisible();
    if (round < 5) press('Next round');
  }
  const result = { game: 'proverb', players: [{ score: 5 }, { score: 0 }] };
  const kept = () => act(async () => readGameHistory(await openGameHistory()));
  // Lets pending promises settle, so that saving the result can finish before the history is read.
  await act(async () => undefined);
  expect(await kept()).toMatchObject([result]);
  // The last round is already scored, so leaving ends the game at once, without a question.
  press('Back to games');
  expect(onExit).toHaveBeenCalledTimes(1);

  press('See results');
  expect(screen.getByText('5 points')).toBeVisible();
  await act(async () => undefined);
  // Still a single entry: opening the final results must not save the same game again.
  expect(await kept()).toMatchObject([result]);

  press('Play again');
  expect(screen.getByLabelText('Player 2').props.value).toBe('Sami');
});

test.each([
  ['', '12', /Add a question/],
  ['', '1.5', /Add a question/],
  ['How many cups?', '', /from −1,000,000/],
  ['How many cups?', '1.5', /no decimals/],
  ['How many cups?', '2000000', /from −1,000,000/],
])('the host cannot ask %p with the answer %p', (question, answer, error) => {
  open({ mode: 'number' });
  start();
  type('Question for this round', question);
  type('True answer — host only', answer);
  press('Save and pass');
  expect(screen.getByRole('alert')).toHaveTextContent(error);
  type('True answer — host only', '7');
  expect(screen.queryByRole('alert')).toBeNull();
});

test('number guessing: two equally near guesses both score, and leaving asks first', () => {
  open({ mode: 'number' });
  start();
  type('Question for this round', 'How many steps?');
  // Arabic digits with their own thousands separator are read as 3300. The guesses 3200 and 3400
  // are then both 100 away, so both earn 3 points.
  type('True answer — host only', '٣٬٣٠٠');
  expect(screen.getByText(/= 3,300/)).toBeVisible();
  press('Save and pass');
  guess('3200');
  // The next player must not see what the previous one typed.
  expect(screen.queryByText(/3,200/)).toBeNull();
  guess('3400');
  press('Reveal answers');
  expect(screen.getAllByText('+3')).toHaveLength(2);
  expect(screen.getByText('3,200 · Difference: 100')).toBeVisible();

  press('Back to games');
  expect(onExit).not.toHaveBeenCalled();
  press('Keep playing', 'Next round');
  expect(screen.getByText('Round 2 / 3')).toBeVisible();
});

test('a finger that taps on after it has asked to leave must rest before it can end the game', () => {
  let now = performance.now();
  const clock = jest.spyOn(performance, 'now').mockImplementation(() => now);
  // Moves the clock on by the given time before it taps, so the steps add up: the second tap after
  // the question comes 710 ms after the first.
  const isIgnored = (afterMs: number) => {
    now += afterMs;
    const nativeEvent = { pageX: 100, pageY: 500 };
    return touchPause.onStartShouldSetResponderCapture({ nativeEvent } as GestureResponderEvent);
  };
  open({ mode: 'number' });
  start();
  expect(isIgnored(5000)).toBe(false);
  press('Back to games');
  expect([isIgnored(450), isIgnored(710)]).toEqual([true, false]);
  clock.mockRestore();
});
