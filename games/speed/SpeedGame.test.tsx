/*
 * Plays the solo game through its buttons with a fake clock, and checks scoring, the saved
 * history, pausing and leaving. The mocks in `beforeEach` catch the listeners that the game
 * registers, so a test can send the app to the background or press the back key itself. Both work
 * only after `open` has rendered the game.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppState, BackHandler } from 'react-native';

import { openGameHistory, readGameHistory } from '@/games/history/game-history';
import { proverbs } from '@/games/questions/proverbs';

import { SpeedGame } from './SpeedGame';

/**
 * Throws when no such button is shown, so each press also checks the page.
 */
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));

/**
 * Finds the proverb by the prompt on the page, the last heading, because the test does not control
 * which proverbs are dealt. A wrong answer is the first choice that differs from the right one.
 */
function answer(right: boolean) {
  const prompt = screen.getAllByRole('heading').at(-1)!.props.children;
  const proverb = proverbs.en.find((one) => one.prompt === prompt)!;
  press(right ? proverb.answer : proverb.choices.find((choice) => choice !== proverb.answer)!);
}

let appState: (state: 'background' | 'active') => void;
let pressBackKey: () => boolean | null | undefined;

beforeEach(() => {
  jest.useFakeTimers();
  const subscription = { remove: jest.fn() };
  // Keeps the latest listener only; an earlier one is overwritten.
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_event, listener) => {
    appState = listener as typeof appState;
    return subscription as never;
  });
  jest.spyOn(BackHandler, 'addEventListener').mockImplementation((_event, listener) => {
    pressBackKey = () => listener({} as never);
    return subscription;
  });
});
afterEach(() => jest.useRealTimers());

/**
 * The name is blank on purpose, so that the history has to fall back to "You".
 */
function open() {
  const onExit = jest.fn();
  render(<SpeedGame lang="en" onExit={onExit} onStep={jest.fn()} playerFace={4} playerName="  " />);
  return onExit;
}

test('the game ends when the time is over, and its score enters the history', async () => {
  open();
  press("Let's play");
  answer(true);
  expect(screen.getByText(/^Correct answer: /)).toBeOnTheScreen();
  press('Next round');
  answer(false);
  press('Next round');
  // Nothing has moved the fake clock before, so this uses up the full 30 seconds.
  await act(() => jest.advanceTimersByTimeAsync(30_000));
  expect(screen.getByTestId('speed-score')).toHaveTextContent(/1 \/ 5/);
  // Two of the five proverbs were answered, which leaves three with a dash and no point.
  expect(screen.getAllByText('— · 0')).toHaveLength(3);

  // Lets the remaining timers and promises finish, so that the result is stored before it is read.
  // Face 4 is stored as `avatarId` 5.
  await act(() => jest.runAllTimersAsync());
  const results = await readGameHistory(await openGameHistory());
  expect(results).toMatchObject([
    { game: 'speed', players: [{ name: 'You', avatarId: 5, score: 1 }] },
  ]);

  press('Play again');
  expect(screen.getByText('Solo practice on one phone')).toBeOnTheScreen();
});

test('the clock stops while the app is in the background or asks whether to leave', async () => {
  const onExit = open();
  press("Let's play");
  // 30 seconds less 10 leaves 20, and the minute in the background must not change that.
  await act(() => jest.advanceTimersByTimeAsync(10_000));
  expect(screen.getByTestId('speed-clock')).toHaveTextContent('20');
  act(() => appState('background'));
  await act(() => jest.advanceTimersByTimeAsync(60_000));
  press('Resume timer');
  expect(screen.getByTestId('speed-clock')).toHaveTextContent('20');

  // True tells React Native that the key was handled, so the app does not close. Staying closes
  // the question but leaves the clock paused until it is resumed.
  act(() => expect(pressBackKey()).toBe(true));
  press('Keep playing');
  press('Resume timer');
  // The first press only asks; the second, on the question's own button, leaves.
  press('Back to games');
  expect(onExit).not.toHaveBeenCalled();
  press('Back to games');
  expect(onExit).toHaveBeenCalledTimes(1);
});
