/*
 * Plays the XO screen as two people on one phone would, with fake timers and a store in memory.
 * One test follows the short pause in which touches are ignored after the start; the other follows
 * the history entry of a series through two rounds, a restart and a discard.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { GestureResponderEvent } from 'react-native';

import { openGameHistory, readGameHistory } from '@/games/history/game-history';
import type { MemoryStore } from '@/platform/memory-store';
import { textStore } from '@/platform/text-store';
import { touchPause } from '@/platform/touch-pause';

import { XoGame } from './XoGame';

jest.useFakeTimers();
// Both tests use the same `textStore`, so a series left by one would otherwise be offered to the
// next.
beforeEach(() => (textStore as unknown as MemoryStore).entries.clear());

const wait = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));
/**
 * Asks `touchPause` directly whether it would catch a touch at this point.
 */
const isIgnored = () => {
  const nativeEvent = { pageX: 100, pageY: 440 };
  return touchPause.onStartShouldSetResponderCapture({ nativeEvent } as GestureResponderEvent);
};

async function open() {
  render(<XoGame lang="en" onExit={jest.fn()} />);
  await wait(5000);
}

function typeNames() {
  fireEvent.changeText(screen.getByLabelText('Player 1'), 'Rima');
  fireEvent.changeText(screen.getByLabelText('Player 2'), 'Sami');
}

test('who taps on steadily where the game was started loses one tap, not all for two seconds', async () => {
  await open();
  typeNames();
  expect(isIgnored()).toBe(false);
  fireEvent.press(screen.getByRole('button', { name: "Let's play" }));
  await wait(600);
  expect(screen.getByRole('button', { name: 'Square 5' })).toBeOnTheScreen();
  // The pause still holds after 600 ms and has ended after 1200 ms.
  expect(isIgnored()).toBe(true);
  await wait(600);
  expect(isIgnored()).toBe(false);
});

test('a series counts as it stands after each round, and once, even if it is discarded', async () => {
  const scores = async () =>
    (await readGameHistory(await openGameHistory())).map(({ players }) =>
      players.map(({ name, score }) => `${name} ${score}`).join(),
    );
  const press = async (...names: string[]) => {
    // Waits after each press so that the step can be stored; until then the buttons are disabled.
    for (const name of names) {
      fireEvent.press(screen.getByRole('button', { name }));
      await wait(0);
    }
  };
  const take = (...squares: number[]) => press(...squares.map((square) => `Square ${square}`));

  await open();
  typeNames();
  await press("Let's play");
  // X holds squares 1 and 2, O holds 4 and 5. No round is complete, so the history stays empty
  // until X takes 3.
  await take(1, 4, 2, 5);
  expect(await scores()).toEqual([]);
  await take(3);
  expect(await scores()).toEqual(['Rima 1,Sami 0']);
  await press('New round');
  // O begins the second round and wins with 1, 2 and 3. The press on 9 comes after the end and
  // must change nothing.
  await take(1, 4, 2, 5, 3, 9);
  screen.unmount();
  expect(await scores()).toEqual(['Rima 1,Sami 1']);

  // The screen is opened again and finds the stored series. Discarding it must neither remove its
  // history entry nor add a second one.
  await open();
  await press('Discard session');
  expect(screen.getByText('Result saved in your hall of fame.')).toBeOnTheScreen();
  fireEvent.press(screen.getByTestId('xo-confirm-discard'));
  await wait(0);
  expect(screen.getByRole('button', { name: "Let's play" })).toBeOnTheScreen();
  expect(await scores()).toEqual(['Rima 1,Sami 1']);
});
