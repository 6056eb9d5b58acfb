/*
 * Mounts the Tarneeb and Trix tables in turn, feeds them successive room states and measures where
 * the cards stand as fake time passes. `trickAt` supplies a table builder with five cards, `pass`
 * moves the clock, and `offsetOf` reads the remaining distance from the rendered styles. A test
 * first renders three played cards and calls `layOut`, so that the rerender with the won trick has
 * a previous state to move on from.
 */
import { act, render, screen } from '@testing-library/react-native';
import { AppState, StyleSheet } from 'react-native';

import type { RoomView } from '@/contracts/table/view';
import { layOut } from '@/rooms/intro/test-layout';
import { RemoteTarneeb } from '@/rooms/tarneeb/RemoteTarneeb';
import { card, logged, roomOf } from '@/rooms/tarneeb/test-room';
import { RemoteTrix } from '@/rooms/trix/RemoteTrix';
import { trixCard, trixRoom } from '@/rooms/trix/test-room';

jest.mock('@/audio/AudioProvider', () => ({ useAudio: () => null }));
// Tests cannot see the positions of animations that the native driver runs.
jest.mock('@/platform/motion', () => ({ nativeDriver: false, useReducedMotion: () => false }));

beforeEach(() => {
  jest.useFakeTimers();
  AppState.currentState = 'active';
});
afterEach(() => void jest.useRealTimers());

/**
 * Both games take this shape, so the same test data can drive either table.
 */
type Trick = Pick<NonNullable<RoomView['tarneeb']>, 'played' | 'lastTrick'>;
type Clock = Pick<RoomView, 'turnClock'>;

const contract = { seat: 1, tricks: 7, trump: 'spades' } as const;
const tables = {
  tarneeb: {
    Table: RemoteTarneeb,
    card,
    room: (trick: Trick, clock?: Clock) =>
      roomOf(
        { phase: 'playing', contract, turn: 1, ...trick },
        { tarneebLog: [logged()], ...clock },
      ),
  },
  trix: {
    Table: RemoteTrix,
    card: trixCard,
    room: (trick: Trick, clock?: Clock) => trixRoom({ turn: 1, ...trick }, clock),
  },
};

/** Returns how far a card still is from its place on the table. */
function offsetOf(name: string) {
  const way = { x: 0, y: 0 };
  // Climbs from the labelled card towards the root and adds up the shifts on the way, since a
  // parent may do the moving. Host views alone count: a component around them may carry the same
  // style, which would then be added twice.
  for (let part = screen.getByLabelText(name); part.parent; part = part.parent) {
    if (part.type !== 'View') continue;
    const { transform } = StyleSheet.flatten(part.props.style) ?? {};
    if (!Array.isArray(transform)) continue;
    for (const { translateX = 0, translateY = 0 } of transform as Record<string, number>[]) {
      way.x += translateX;
      way.y += translateY;
    }
  }
  return way;
}

const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

function trickAt(game: keyof typeof tables) {
  const { Table, card, room } = tables[game];
  const chrome = { height: 700, theme: {}, back: { label: 'Back', onPress: () => undefined } };
  const table = (trick: Trick, clock?: Clock) => (
    <Table
      busy={false}
      chrome={chrome}
      lang="en"
      onAction={() => undefined}
      room={room(trick, clock)}
    />
  );
  // Ranks 2 to 5 go to seats 0 to 3, and the fifth card wraps round to seat 0, because 4 % 4 is 0.
  const cards = [2, 3, 4, 5, 6].map((rank, at) => ({ seat: at % 4, card: card('hearts', rank) }));
  const trick = cards.slice(0, 4);
  return { table, cards, trick, won: { played: [], lastTrick: { winner: 2, cards: trick } } };
}

test.each(['tarneeb', 'trix'] as const)('%s: a won trick stays long enough to be read', (game) => {
  const { table, cards, trick, won } = trickAt(game);

  render(table({ played: trick.slice(0, 3), lastTrick: null }));
  layOut(700);
  screen.rerender(table(won));
  const fourth = '5 of Hearts · Samir';
  expect(offsetOf(fourth).x).toBeLessThan(0);
  pass(160);
  expect(offsetOf(fourth)).toEqual({ x: 0, y: 0 });
  // That makes 160 + 660 = 820 ms in which the card must not leave; at 1120 ms it must be on its
  // way up to the winner, seat 2.
  pass(660);
  expect(offsetOf(fourth)).toEqual({ x: 0, y: 0 });
  pass(300);
  expect(offsetOf(fourth).y).toBeLessThan(0);

  screen.rerender(table({ played: trick.slice(0, 3), lastTrick: null }));
  screen.rerender(table(won));
  pass(300);
  // The winner leads after only 300 ms, so the new card has to arrive while the old trick would
  // still be lying there.
  screen.rerender(table({ ...won, played: [{ ...cards[4], seat: 2 }] }));
  const next = '6 of Hearts · Lubna';
  expect(offsetOf(next).y).toBeLessThan(0);
  pass(160);
  expect(offsetOf(next)).toEqual({ x: 0, y: 0 });
});

test.each(['tarneeb', 'trix'] as const)(
  '%s: the last trick of a hand stays until just before the result, and no player is on turn',
  (game) => {
    const { table, trick, won } = trickAt(game);
    render(table({ played: trick.slice(0, 3), lastTrick: null }));
    layOut(700);
    expect(screen.getByText(/Ziad.*turn/)).toBeVisible();
    screen.rerender(table(won, { turnClock: undefined }));
    expect(screen.queryByText(/turn/)).toBeNull();
    // With no turn clock the trick is still in place after 1600 ms, long after it has gone in the
    // test above, and moves off by 1900 ms.
    pass(1600);
    const fourth = '5 of Hearts · Samir';
    expect(offsetOf(fourth)).toEqual({ x: 0, y: 0 });
    pass(300);
    expect(offsetOf(fourth).y).toBeLessThan(0);
  },
);
