/*
 * Tests the profile editor together with the real device profile hook, using hand-made account
 * ports and the in-memory store. The first test covers profiles that change elsewhere and drafts
 * that must survive a reload; the second covers which message follows a save when the device
 * forgets what it stores.
 */
import { act, fireEvent, render, screen, userEvent } from '@testing-library/react-native';

import type { AccountProfilePort } from '@/account/profile/device-profile';
import { useDeviceProfile } from '@/account/profile/use-device-profile';
import { flushPromises } from '@/account/test-service';
import type { MemoryStore } from '@/platform/memory-store';
import { secureStore } from '@/platform/secure-store';
import { scoreCopy } from '@/words/score/score-copy';

import { profileWords } from './copy';
import { ProfileEditor } from './ProfileEditor';

const words = profileWords.en;
const name = () => screen.getByLabelText(words.yourName);

type SettingsProps = { account: AccountProfilePort | null; open: boolean };

/**
 * The profile hook lives outside the editor, so the profile stays while the editor is closed.
 * Opening it mounts a new editor, which reloads the profile.
 */
function Settings({ account, open }: SettingsProps) {
  const device = useDeviceProfile(account);
  return open && <ProfileEditor device={device} lang="en" signedIn={account !== null} />;
}

test('the settings show a name that was changed on another phone, and saving a new ring keeps it', async () => {
  const profile = { email: 'rima@x.org', name: 'Rima', avatarId: 7 };
  const save = jest.fn(async () => null);
  // Returns a copy, so that changing `profile` later acts like a change on another phone and does
  // not alter what the hook already holds.
  const load = async () => ({ ...profile });
  const account = { load, recall: load, save, subscribe: () => () => {} };
  render(<Settings account={account} open={false} />);
  await act(flushPromises);

  profile.name = 'Rima K.';
  screen.rerender(<Settings account={account} open />);
  await act(flushPromises);
  expect(name()).toHaveDisplayValue('Rima K.');
  await userEvent.press(screen.getByRole('radio', { name: `${words.frame} 3` }));
  await userEvent.press(screen.getByRole('button', { name: words.save }));
  expect(screen.getAllByText(words.saved)).not.toHaveLength(0);
  // Only the ring changed, and the account does not keep rings, so nothing is sent to it.
  expect(save).not.toHaveBeenCalled();

  // Reading an unchanged profile again does not replace what is being typed.
  screen.rerender(<Settings account={account} open={false} />);
  screen.rerender(<Settings account={account} open />);
  // Typed before the reload settles; the reloaded profile looks the same as the stored one, so the
  // draft stays.
  fireEvent.changeText(name(), 'Rimaaa');
  await act(flushPromises);
  expect(name()).toHaveDisplayValue('Rimaaa');
});

test('where a browser keeps nothing, only what the account keeps is called saved', async () => {
  (secureStore as MemoryStore).entries.clear();
  // With this flag set, the editor calls a save kept only for a signed-in user whose ring is the
  // default one.
  Object.assign(secureStore, { forgets: true });
  const notice = scoreCopy.en.unsaved;
  const save = () => userEvent.press(screen.getByRole('button', { name: words.save }));
  render(<Settings account={null} open />);
  await act(flushPromises);
  fireEvent.changeText(name(), 'Rima');
  await save();
  expect(screen.queryByText(words.saved)).toBeNull();
  expect(screen.queryByText(words.deviceOnly)).toBeNull();
  expect(screen.getAllByText(notice)).not.toHaveLength(0);
  screen.unmount();

  const profile = { email: 'rima@x.org', name: 'Rima', avatarId: 7 };
  const load = async () => profile;
  const account = { load, recall: load, save: async () => null, subscribe: () => () => {} };
  render(<Settings account={account} open />);
  await act(flushPromises);
  fireEvent.changeText(name(), 'Rima K.');
  await save();
  expect(screen.getAllByText(words.saved)).not.toHaveLength(0);
  expect(screen.queryByText(notice)).toBeNull();
  await userEvent.press(screen.getByRole('radio', { name: `${words.frame} 4` }));
  // Saving the same ring once more does not keep it either.
  for (let time = 1; time <= 2; time++) {
    // The second round shows that the draft's ring is compared with the default, not with the one
    // saved before.
    await save();
    expect(screen.getByText(notice)).toBeOnTheScreen();
  }
  // The store object is shared, so the flag must not outlast this test.
  Object.assign(secureStore, { forgets: undefined });
});
