import * as Notifications from 'expo-notifications';

import { onForeground } from '@/platform/app-state';
import { openAppSettings } from '@/platform/links';

import { askNotice } from './notices';

jest.mock('expo-notifications', () => ({
  getPermissionsAsync: jest.fn(),
  requestPermissionsAsync: jest.fn(async () => ({ granted: true })),
  setNotificationChannelAsync: jest.fn(),
  AndroidImportance: {},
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
    const [change] = jest.mocked(onForeground).mock.lastCall!;
    change(false);
    phoneSays(true, false);
    change(true);
  });
  jest.mocked(onForeground).mockReturnValue(stop);
  expect(await askNotice()).toBe(true);
  expect(openAppSettings).toHaveBeenCalledTimes(1);
  expect(stop).toHaveBeenCalledTimes(1);
});
