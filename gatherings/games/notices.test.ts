/*
 * Checks how the permission for notices is obtained and how a notice reaches its Android channel.
 * The notification library, the app-state hook and the settings link are fakes, and the channels
 * live in one shared map. Each test sets what the phone answers with `phoneSays`, calls
 * `askNotice` or `notice`, and then looks at the recorded calls or at the channels that are left.
 */
import * as Notifications from 'expo-notifications';

import { onForeground } from '@/platform/app-state';
import { openAppSettings } from '@/platform/links';

import { askNotice, notice } from './notices';

/** The channels on this phone, by their names. */
const mockChannels = new Map<string, object>();

jest.mock('expo-notifications', () => ({
  getPermissionsAsync: jest.fn(),
  requestPermissionsAsync: jest.fn(async () => ({ granted: true })),
  getNotificationChannelAsync: async (name: string) => mockChannels.get(name) ?? null,
  // A channel that exists keeps its old settings, as on Android, so a notice that reused the
  // former name would still have its sound.
  setNotificationChannelAsync: async (name: string, channel: object) =>
    mockChannels.set(name, mockChannels.get(name) ?? channel),
  deleteNotificationChannelAsync: async (name: string) => mockChannels.delete(name),
  setNotificationHandler: () => undefined,
  scheduleNotificationAsync: jest.fn(),
  AndroidImportance: { NONE: 2, DEFAULT: 5 },
  AndroidNotificationVisibility: {},
}));
jest.mock('@/platform/app-state', () => ({ onForeground: jest.fn() }));
jest.mock('@/platform/links', () => ({ openAppSettings: jest.fn() }));

const phoneSays = (granted: boolean, canAskAgain: boolean) =>
  jest
    .mocked(Notifications.getPermissionsAsync)
    .mockResolvedValue({ granted, canAskAgain } as never);

test('the app asks for permission itself while the phone lets it', async () => {
  phoneSays(false, true);
  expect(await askNotice()).toBe(true);
  expect(openAppSettings).not.toHaveBeenCalled();
});

test('once the phone no longer lets the app ask, the user is sent to the settings and chooses there', async () => {
  phoneSays(false, false);
  const stop = jest.fn();
  jest.mocked(openAppSettings).mockImplementation(async () => {
    // `askNotice` must subscribe before it opens the settings, or there would be no callback to
    // take here.
    const [change] = jest.mocked(onForeground).mock.lastCall!;
    // Leaving the app must not end the wait. Only the return does, and by then the permission has
    // been granted.
    change(false);
    phoneSays(true, false);
    change(true);
  });
  jest.mocked(onForeground).mockReturnValue(stop);
  expect(await askNotice()).toBe(true);
  expect(openAppSettings).toHaveBeenCalledTimes(1);
  expect(stop).toHaveBeenCalledTimes(1);
});

// In the third row the former channel has importance 2, so the new one must get 2 as well. Without
// a former channel the default applies, which is 5 in this mock.
test.each([
  ['a new phone', null, 5],
  ['a phone with the channel of an earlier version', 5, 5],
  ['a phone whose user has turned that channel off', 2, 2],
])('a notice vibrates without a sound: %s', async (_, former, importance) => {
  phoneSays(true, true);
  mockChannels.clear();
  if (former) mockChannels.set('lumora-games', { importance: former, sound: 'default' });
  await notice([{ title: 'A game just started', body: 'Trix at ours' }]);
  const vibration = expect.arrayContaining([expect.any(Number)]);
  // Exactly one channel may be left, so this also proves that the former one was deleted.
  expect([...mockChannels.values()]).toEqual([
    expect.objectContaining({ importance, sound: null, vibrationPattern: vibration }),
  ]);
  const [{ content, trigger }] = jest.mocked(Notifications.scheduleNotificationAsync).mock
    .lastCall!;
  expect(content).toMatchObject({ sound: false, vibrate: vibration });
  expect(mockChannels.has((trigger as { channelId: string }).channelId)).toBe(true);
});
