import { act, render, screen, within } from '@testing-library/react-native';
import { AppState, StyleSheet, type ViewProps } from 'react-native';

import { playerId } from '@/contracts/table/test-views';
import { layOut } from '@/rooms/intro/test-layout';
import { RemoteTarneeb } from '@/rooms/tarneeb/RemoteTarneeb';
import { logged, roomOf } from '@/rooms/tarneeb/test-room';

jest.mock('@/audio/AudioProvider', () => ({ useAudio: () => null }));
// Tests cannot see the positions of animations that the native driver runs.
jest.mock('@/platform/motion', () => ({ nativeDriver: false, useReducedMotion: () => false }));

beforeEach(() => {
  jest.useFakeTimers();
  AppState.currentState = 'active';
});
afterEach(() => void jest.useRealTimers());

const TOTAL = 20_000;
const contract = { seat: 0, tricks: 7, trump: 'spades' } as const;

/** The table while the first player is on turn until `deadline`, both times by the service's clock. */
function tableAt(serverNow: number, deadline: number) {
  const turnClock = { playerId: playerId(0), deadline, serverNow, total: TOTAL };
  return (
    <RemoteTarneeb
      busy={false}
      chrome={{ height: 700, theme: {}, back: { label: 'Back', onPress: () => undefined } }}
      lang="en"
      onAction={() => undefined}
      room={roomOf({ phase: 'playing', contract, turn: 0 }, { tarneebLog: [logged()], turnClock })}
    />
  );
}

/** Returns the seconds that the seat shows, and by how many degrees the end of the ring is turned. */
function clock() {
  const ring = screen.getByTestId('clock-ring');
  const timer = within(ring).getByRole('timer');
  const views: { props: ViewProps }[] = ring.findAll(
    ({ type }: { type: unknown }) => typeof type === 'string',
  );
  const turns = views
    .map(({ props }) => StyleSheet.flatten(props.style)?.transform)
    .flatMap((transform) => (Array.isArray(transform) ? (transform as { rotate?: string }[]) : []))
    .flatMap(({ rotate = [] }) => rotate);
  return { seconds: Number(timer.props.children), turned: Math.round(parseFloat(turns.at(-1)!)) };
}

test('a player who leads the next trick as well sees the full time again', () => {
  render(tableAt(1000, 1000 + TOTAL));
  layOut(700);
  expect(clock()).toEqual({ seconds: 20, turned: 360 });
  act(() => jest.advanceTimersByTime(5000));
  expect(clock()).toEqual({ seconds: 15, turned: 270 });
  // Reading the table again in the same turn changes nothing.
  screen.rerender(tableAt(6000, 1000 + TOTAL));
  act(() => jest.advanceTimersByTime(5000));
  expect(clock()).toEqual({ seconds: 10, turned: 180 });

  screen.rerender(tableAt(11_000, 11_000 + TOTAL));
  act(() => jest.advanceTimersByTime(0));
  expect(clock()).toEqual({ seconds: 20, turned: 360 });
});
