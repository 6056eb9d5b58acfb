import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { GestureResponderEvent } from 'react-native';

import { touchPause } from '@/platform/touch-pause';

import { XoGame } from './XoGame';

jest.useFakeTimers();

const wait = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));
const isIgnored = () => {
  const nativeEvent = { pageX: 100, pageY: 440 };
  return touchPause.onStartShouldSetResponderCapture({ nativeEvent } as GestureResponderEvent);
};

test('who taps on steadily where the game was started loses one tap, not all for two seconds', async () => {
  render(<XoGame lang="en" onExit={jest.fn()} />);
  await wait(5000);
  fireEvent.changeText(screen.getByLabelText('Player 1'), 'Rima');
  fireEvent.changeText(screen.getByLabelText('Player 2'), 'Sami');
  expect(isIgnored()).toBe(false);
  fireEvent.press(screen.getByRole('button', { name: "Let's play" }));
  await wait(600);
  expect(screen.getByRole('button', { name: 'Square 5' })).toBeOnTheScreen();
  expect(isIgnored()).toBe(true);
  await wait(600);
  expect(isIgnored()).toBe(false);
});
