/*
 * Checks two things about the online room: how sparingly its members are redrawn, and how strongly
 * the button to the tables stands out. The server is a mocked `connection` that returns a prepared
 * view, and fake timers drive the room from a fixed moment on a full minute. Replacing `GuestFace`
 * by a mock makes drawing countable, since a tile contains it once.
 */
import { act, render, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { connection } from '@/account/gatherings/connection';
import { GuestFace } from '@/gatherings/kit/GuestFace';
import { guest } from '@/gatherings/test-gatherings';
import { palette } from '@/packages/ui/palette';

import { OnlineRoom } from './OnlineRoom';

jest.mock('@/account/gatherings/connection');
jest.mock('@/gatherings/kit/GuestFace', () => ({
  ...jest.requireActual('@/gatherings/kit/GuestFace'),
  GuestFace: jest.fn(() => null),
}));

beforeEach(() => {
  AppState.currentState = 'active';
  jest.useFakeTimers({ now: Date.parse('2026-03-12T17:00:00Z') });
});
afterEach(() => void jest.useRealTimers());

test('a member is drawn again only when something about them or the minute changes', async () => {
  const members = Array.from({ length: 60 }, (_, place) => ({
    ...guest(place + 1),
    guestId: guest(place + 1).id,
    presence: 'here',
    timeZone: 'Asia/Amman',
    game: place === 9 ? 'tarneeb' : undefined,
  }));
  const view = { meGuestId: members[0].guestId, members, events: [], cursor: 0 };
  // Copies the view as a network answer would, so members are new objects each time and shared
  // references can't hide a needless redraw. A change made to `members` below shows up in the next
  // answer.
  const room = async () => JSON.parse(JSON.stringify(view));
  jest.mocked(connection).mockResolvedValue({ room } as never);
  const props = { onOpenTables: jest.fn(), onLeave: jest.fn(), onGone: jest.fn() };
  render(<OnlineRoom code="ABCD2345" lang="en" {...props} />);

  const drawn = jest.mocked(GuestFace).mock.calls;
  const pass = async (seconds: number) => {
    const before = drawn.length;
    await act(async () => void (await jest.advanceTimersByTimeAsync(seconds * 1000)));
    return drawn.length - before;
  };
  // The clock starts at 17:00:00. After 1, 31 and 51 seconds the minute is still the same, so once
  // the room has been drawn, just the changed member is redrawn; at 71 seconds it is 17:01, and
  // all 60 are.
  expect(await pass(1)).toBe(60);
  expect(await pass(30)).toBe(0);
  members[3].presence = 'onTheWay';
  expect(await pass(20)).toBe(1);
  expect(await pass(20)).toBe(60);
  // Of 60 members, one is on the way and one is playing, which leaves 58. 17:01 UTC is 20:01 in
  // Amman.
  expect(screen.getAllByText('Here · 20:01')).toHaveLength(58);
  expect(screen.getAllByText('Tarneeb · 20:01')).toHaveLength(1);
});

test.each([
  ['the host, who opens them', 1, undefined, true],
  ['a guest while nobody is at one', 2, undefined, false],
  ['a guest whose friend is at one', 2, 'trix', true],
])('the way to the tables is the brightest button for %s', async (_who, me, game, bright) => {
  const members = [1, 2, 3].map((number) => ({
    ...guest(number, { isHost: number === 1 }),
    guestId: guest(number).id,
    presence: 'here',
    timeZone: null,
    game: number === 3 ? game : undefined,
  }));
  const view = { meGuestId: guest(me).id, members, events: [], cursor: 0 };
  jest.mocked(connection).mockResolvedValue({ room: async () => view } as never);
  const props = { onOpenTables: jest.fn(), onLeave: jest.fn(), onGone: jest.fn() };
  render(<OnlineRoom code="ABCD2345" lang="en" {...props} />);
  await act(async () => void (await jest.advanceTimersByTimeAsync(0)));
  // The mint border belongs to the secondary look, so the bright button is recognised by lacking
  // it.
  const quiet = { borderColor: palette.mint };
  const tables = expect(screen.getByRole('button', { name: 'Open the tables' }));
  if (bright) tables.not.toHaveStyle(quiet);
  else tables.toHaveStyle(quiet);
});
