/*
 * Renders the hook with a fake account and a mocked foreground signal, and checks that a name
 * changed elsewhere is in place before a face is saved with it.
 */
import { act, renderHook } from '@testing-library/react-native';

import { flushPromises } from '@/account/test-service';
import { onForeground } from '@/platform/app-state';

import { useDeviceProfile } from './use-device-profile';

jest.mock('@/platform/app-state', () => ({ onForeground: jest.fn(() => () => {}) }));

test('a face that is chosen at a table does not undo a name that was changed on another phone', async () => {
  const profile = { email: 'rima@x.org', name: 'Rima', avatarId: 7 };
  const save = jest.fn(async () => null);
  const load = async () => ({ ...profile });
  const account = { load, recall: load, save, subscribe: () => () => {} };
  const { result } = renderHook(() => useDeviceProfile(account));
  await act(flushPromises);

  profile.name = 'Rima K.';
  // The hook's effect handed its listener to the mock. Calling it with true plays the app's return
  // to the foreground, which loads the new name.
  const [onChange] = jest.mocked(onForeground).mock.lastCall!;
  onChange(true);
  await act(flushPromises);
  const { name } = result.current.profile;
  await act(async () => result.current.adoptIdentity({ name, avatarId: 20 }, true));
  expect(save).toHaveBeenCalledWith({ name: 'Rima K.', avatarId: 20 });
});
