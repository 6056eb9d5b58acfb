/*
 * Checks the way of a new table from the service to the host's phone and into the game. The client
 * is replaced by one that first knows no tables and later returns one, while fake time drives the
 * next read. The test then looks at the notification and at what pressing the button hands over.
 */
import { act, render, screen, userEvent } from '@testing-library/react-native';
import * as Notifications from 'expo-notifications';

import type { InvitationClient } from '@/account/gatherings/client';
import { connection } from '@/account/gatherings/connection';
import { flushPromises } from '@/account/test-service';
import { nuvraGamesCopy } from '@/gatherings/copy/games';
import { entryOf, guest, host, NOON, table } from '@/gatherings/test-gatherings';

import { LiveGames } from './LiveGames';

// Jest moves these mocks above the imports, so the component gets them too.
jest.mock('@/account/gatherings/connection');
jest.mock('expo-notifications', () => ({
  getPermissionsAsync: jest.fn(async () => ({ granted: true })),
  getNotificationChannelAsync: jest.fn(),
  setNotificationChannelAsync: jest.fn(),
  setNotificationHandler: jest.fn(),
  scheduleNotificationAsync: jest.fn(),
  AndroidImportance: {},
  AndroidNotificationVisibility: {},
}));

// `setImmediate` stays real, so work that waits for it can finish while the other timers stand
// still.
beforeEach(() => void jest.useFakeTimers({ now: NOON, doNotFake: ['setImmediate'] }));
afterEach(() => void jest.useRealTimers());

test('a table that another host opens is announced on the phone, and opens with its gathering', async () => {
  const me = guest(2);
  const invited = entryOf({ guests: [host, me], myGuestId: me.id });
  // Starts without tables, so that the one returned later is news.
  const games = jest.fn(async () => ({ games: [] as object[], ended: false }));
  const gameContext = async (nuvraCode: string) => ({ nuvraCode });
  jest.mocked(connection).mockResolvedValue({ games, gameContext } as unknown as InvitationClient);
  const onOpenGame = jest.fn();
  render(<LiveGames entries={[invited]} lang="en" onOpenGame={onOpenGame} />);
  await act(flushPromises);

  games.mockResolvedValue({ games: [table({ code: 'A1B2C3D4E5F6' })], ended: false });
  // Moves the clock far enough for another read, which finds the table.
  await act(async () => jest.advanceTimersByTime(8000));
  const { scheduleNotificationAsync: notify } = Notifications;
  const body = expect.stringMatching(/Trix.*Cards at ours/);
  expect(notify).toHaveBeenCalledTimes(1);
  expect(notify).toHaveBeenCalledWith(
    expect.objectContaining({ content: expect.objectContaining({ body }) }),
  );

  // The button has to pass on the gathering's code and guests together with the room's code.
  await userEvent.press(screen.getByRole('button', { name: nuvraGamesCopy.en.liveOpen }));
  expect(onOpenGame).toHaveBeenCalledWith({
    nuvraCode: invited.code,
    nuvraName: 'Cards at ours',
    roomCode: 'A1B2C3D4E5F6',
    guests: [host, me],
    myGuestId: me.id,
  });
});
