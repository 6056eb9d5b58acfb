/*
 * Renders the settings page on a fake transport and checks which of two notes about sent replies
 * appears, and whose name the profile field shows as users sign in and out. Account requests pass
 * through `mobileWebAccount()` to the mocked `httpFetch`, while gatherings come from the mocked
 * `connection`. Each test sets up both mocks before it renders, then flushes promises inside `act`
 * so that the lookups started by effects reach the screen.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { connection } from '@/account/gatherings/connection';
import type { AccountProfilePort } from '@/account/profile/device-profile';
import { useDeviceProfile } from '@/account/profile/use-device-profile';
import { flushPromises, TestService } from '@/account/test-service';
import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import { guestRecoveryCopy } from '@/gatherings/copy/guest-recovery';
import { entryOf, guest, host } from '@/gatherings/test-gatherings';
import { httpFetch } from '@/platform/http';
import type { MemoryStore } from '@/platform/memory-store';
import { secureStore } from '@/platform/secure-store';

import { profileWords } from './copy';
import { SettingsPage } from './SettingsPage';

jest.mock('@/account/gatherings/connection');
// Plays sounds, which tests cannot load.
jest.mock('@/audio/AudioSettings', () => ({ AudioPreferencesPanel: () => null }));

const session = { email: 'omar@example.com', name: 'Omar', avatarId: 2, token: 't'.repeat(43) };
const omar = guest(2, { name: 'Omar' });
const noop = () => {};

/**
 * Each method asks for `mobileWebAccount()` at the moment it is called. The object itself is a
 * constant, so `useDeviceProfile` gets the same port on every render.
 */
const account: AccountProfilePort = {
  load: () => mobileWebAccount().currentAccount(),
  recall: () => mobileWebAccount().keptAccount(),
  save: (profile) => mobileWebAccount().saveProfile(profile),
  subscribe: (listener) => mobileWebAccount().subscribeIdentity(listener),
};

/**
 * A component is needed because `useDeviceProfile` is a hook. The cast is enough for `language`,
 * since the page reads nothing from it but `lang` and `setLanguage`.
 */
function Settings() {
  const device = useDeviceProfile(account);
  const language = { lang: 'en', setLanguage: noop } as never;
  const ways = { onHistory: noop, onGatherings: noop, onLanguageSettings: noop, onSignIn: noop };
  return <SettingsPage device={device} language={language} {...ways} />;
}

// After the title, each row gives the fields laid over the event, whether the saved text is
// expected, and whether the entries are already in `latestEntries`. In every row exactly one of
// the two texts must show.
test.each([
  ['a reply that is in the account', { myGuestId: omar.id }, true, false],
  ['one that still has to be linked', { claimableGuestId: omar.id }, false, false],
  ['one that home has read already', { claimableGuestId: omar.id }, false, true],
])('gatherings are called saved only if every reply is: %s', async (_, mine, isSaved, isRead) => {
  const { transport } = new TestService({
    'POST /api/account/login': [200, session],
    'GET /api/account/session': [200, session],
  });
  jest.mocked(httpFetch as unknown as typeof transport).mockImplementation(transport);
  const entries = [entryOf({ guests: [host, omar], ...mine })];
  const list = jest.fn(async () => entries);
  // With null, `useUnlinkedReply` falls back to `list()`; with an array it skips that call. This
  // is why the last check expects one call or none.
  const latestEntries = isRead ? entries : null;
  jest.mocked(connection).mockResolvedValue({ list, latestEntries } as never);
  await mobileWebAccount().login(session.email, 'trix and tarneeb');
  render(<Settings />);
  await act(flushPromises);
  await act(flushPromises);
  expect(screen.queryByText(profileWords.en.accountSaved) !== null).toBe(isSaved);
  expect(screen.queryByText(guestRecoveryCopy.en.authenticated) !== null).toBe(!isSaved);
  expect(list).toHaveBeenCalledTimes(isRead ? 0 : 1);
});

test('a guest who signs up in the settings keeps the typed name, which no other user gets', async () => {
  // The names that the accounts hold, where null means none yet. Nothing here changes them, so
  // Rima still has no name at her second login.
  const names: Record<string, string | null> = {
    'rima@x.org': null,
    'sami@x.org': null,
    'omar@x.org': 'Omar',
  };
  let signedIn = '';
  // A function, so that each request is answered for whoever logged in last.
  const answer = () => ({ email: signedIn, name: names[signedIn], avatarId: null });
  const { transport } = new TestService({
    'POST /api/account/login': ({ body }) => {
      signedIn = body.email;
      return [200, { ...answer(), token: session.token }];
    },
    'GET /api/account/session': () => [200, answer()],
    'POST /api/account/logout': [200],
  });
  jest.mocked(httpFetch as unknown as typeof transport).mockImplementation(transport);
  jest.mocked(connection).mockResolvedValue({ list: async () => [], latestEntries: null } as never);
  // Runs the task inside `act`, then flushes once more for the updates that follow from it.
  const settle = async (task: () => Promise<unknown>) => {
    await act(async () => void (await task()));
    await act(flushPromises);
  };
  const logIn = (email: string) =>
    settle(() => mobileWebAccount().login(email, 'trix and tarneeb'));
  const logOut = () => settle(() => mobileWebAccount().signOut());
  const name = () => screen.getByLabelText(profileWords.en.yourName);

  (secureStore as MemoryStore).entries.clear();
  render(<Settings />);
  await act(flushPromises);
  fireEvent.changeText(name(), 'Rima');
  await logIn('rima@x.org');
  expect(name()).toHaveDisplayValue('Rima');
  await logOut();
  await logIn('sami@x.org');
  // Sami's account has no name either, but the typed one already went to Rima, so the field must
  // be empty.
  expect(name()).toHaveDisplayValue('');

  await logOut();
  fireEvent.changeText(name(), 'Lina');
  await logIn('rima@x.org');
  expect(name()).toHaveDisplayValue('Lina');
  await logOut();
  fireEvent.changeText(name(), 'Lina');
  await logIn('omar@x.org');
  // A name in the account wins over the one typed as a guest.
  expect(name()).toHaveDisplayValue('Omar');
});
