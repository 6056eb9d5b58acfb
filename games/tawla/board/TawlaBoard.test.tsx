/*
 * Renders the whole board and checks it from outside: which places answer a tap, what a screen
 * reader finds, and when a moving checker is counted. The drawing itself is hidden from
 * accessibility, so its marks and numbers are found only with `hidden`.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { newTawla } from '@/games/tawla/rules/state';
import { standing } from '@/games/tawla/rules/test-play';

import { TawlaBoard } from './TawlaBoard';

/**
 * Jest lifts the mock above the imports and lets its factory refer to outer variables only if
 * their names start with `mock`. The value is read at each render, so a test can switch it.
 */
let mockReduced = false;
jest.mock('@/platform/motion', () => ({
  nativeDriver: false,
  useReducedMotion: () => mockReduced,
}));

const board = newTawla({ variant: 'mahbusa' });
const hidden = { includeHiddenElements: true };

test('only places that can be played react to a tap, and points report their absolute number', () => {
  const onPoint = jest.fn();
  const onBar = jest.fn();
  const onTray = jest.fn();
  render(
    <TawlaBoard
      board={board}
      movable={new Set([24])}
      onBar={onBar}
      onPoint={onPoint}
      onTray={onTray}
      pointLabel={(point, { count }) => `${point}: ${count}`}
      selected={24}
      side={308}
      targets={new Set([20, 18])}
      trayTarget={0}
    />,
  );
  // `Touch` reads `nativeEvent.timestamp`; without one it falls back to `performance.now()`.
  const event = { nativeEvent: {} };
  screen.getAllByRole('button').forEach((place) => fireEvent.press(place, event));
  // Points are rendered from 1 to 24, hence the ascending order.
  expect(onPoint.mock.calls.map(([point]) => point)).toEqual([18, 20, 24]);
  expect(onTray).toHaveBeenCalledTimes(1);
  expect(onBar).not.toHaveBeenCalled();
  expect(screen.getByRole('button', { selected: true })).toHaveAccessibleName('24: 15');
  expect(screen.getAllByTestId('tawla-ghost', hidden)).toHaveLength(2);
  expect(screen.getAllByText('15', hidden)).toHaveLength(2);
});

test('a still board is a single picture for screen readers', () => {
  render(<TawlaBoard board={board} label="Tawla board" side={308} still />);
  expect(screen.getByRole('img')).toHaveAccessibleName('Tawla board');
  expect(screen.queryAllByRole('button', hidden)).toEqual([]);
});

test('a checker counts as borne off when it has landed; with reduced motion at once, and for good', () => {
  jest.useFakeTimers();
  const [before, after] = [2, 1].map((count) => standing({ own: { 6: count }, other: { 1: 15 } }));
  const move = () => <TawlaBoard board={after} flights={flights} side={308} />;
  // One object serves all renders, because the board recognises a finished move by identity. The
  // single hop lasts 320 ms, so 400 ms is enough to land.
  const flights = { before, checkers: [{ seat: 0, path: [6, 0] }] };
  const borneOff = (count: number) => expect(screen.getByText(String(count), hidden)).toBeTruthy();

  render(move());
  borneOff(13);
  act(() => jest.advanceTimersByTime(400));
  borneOff(14);
  screen.unmount();

  // The order matters: the first pass mounts a new board that marks the move as landed, and the
  // second keeps that board's state while movement is allowed again.
  for (const reduced of [true, false]) {
    mockReduced = reduced;
    if (reduced) render(move());
    else screen.rerender(move());
    borneOff(14);
  }
  jest.useRealTimers();
});
