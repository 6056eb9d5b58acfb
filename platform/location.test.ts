/*
 * Replaces `expo-location` with two mocks, one for the position and one for switching location on,
 * and checks how `locate` and `requestLocationAccess` turn their answers into results.
 */
import { locate, requestLocationAccess } from './location';

const mockPosition = jest.fn();
const mockSwitchOn = jest.fn();
// Jest moves this call above the imports. The arrow functions inside read the mocks only when they
// are called, after both constants are set.
jest.mock('expo-location', () => ({
  LocationAccuracy: { Balanced: 3 },
  PermissionStatus: { GRANTED: 'granted' },
  getCurrentPositionAsync: () => mockPosition(),
  requestForegroundPermissionsAsync: async () => ({ status: 'granted' }),
  enableNetworkProviderAsync: () => mockSwitchOn(),
}));

test('a user who does not switch location on has refused access to it', async () => {
  // Permission is granted both times, so only this second answer can make the result false.
  mockSwitchOn.mockResolvedValueOnce(undefined).mockRejectedValueOnce(new Error('refused'));
  expect([await requestLocationAccess(), await requestLocationAccess()]).toEqual([true, false]);
});

test('a location that may be more than 500 m off is not taken for an address', async () => {
  const here = { latitude: 31.95, longitude: 35.91 };
  const found = (accuracy: number | null) => {
    mockPosition.mockResolvedValue({ coords: { ...here, accuracy } });
    return locate().catch(() => null);
  };
  expect(await found(500)).toEqual(here);
  expect(await found(2000)).toBeNull();
  // Some devices do not tell how far it may be off.
  expect(await found(null)).toEqual(here);
});
