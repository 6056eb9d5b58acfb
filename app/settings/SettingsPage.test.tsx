import { act, render, screen } from '@testing-library/react-native';

import { connection } from '@/account/gatherings/connection';
import { useDeviceProfile } from '@/account/profile/use-device-profile';
import { flushPromises, TestService } from '@/account/test-service';
import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import { guestRecoveryCopy } from '@/gatherings/copy/guest-recovery';
import { entryOf, guest, host } from '@/gatherings/test-gatherings';
import { httpFetch } from '@/platform/http';

import { profileWords } from './profile-words';
import { SettingsPage } from './SettingsPage';

jest.mock('@/account/gatherings/connection');
// Plays sounds, which tests cannot load.
jest.mock('@/audio/AudioSettings', () => ({ AudioPreferencesPanel: () => null }));

const session = { email: 'omar@example.com', name: 'Omar', avatarId: 2, token: 't'.repeat(43) };
const omar = guest(2, { name: 'Omar' });
const noop = () => {};

function Settings() {
  const device = useDeviceProfile(null);
  const language = { lang: 'en', setLanguage: noop } as never;
  const ways = { onHistory: noop, onGatherings: noop, onLanguageSettings: noop, onSignIn: noop };
  return <SettingsPage device={device} language={language} {...ways} />;
}

test.each([
  ['is in the account', { myGuestId: omar.id }, true],
  ['still has to be linked', { claimableGuestId: omar.id }, false],
])('gatherings are called saved only if every reply %s', async (_which, mine, isSaved) => {
  const { transport } = new TestService({
    'POST /api/account/login': [200, session],
    'GET /api/account/session': [200, session],
  });
  jest.mocked(httpFetch as unknown as typeof transport).mockImplementation(transport);
  const list = async () => [entryOf({ guests: [host, omar], ...mine })];
  jest.mocked(connection).mockResolvedValue({ list } as never);
  await mobileWebAccount().login(session.email, 'trix and tarneeb');
  render(<Settings />);
  await act(flushPromises);
  await act(flushPromises);
  expect(screen.queryByText(profileWords.en.accountSaved) !== null).toBe(isSaved);
  expect(screen.queryByText(guestRecoveryCopy.en.authenticated) !== null).toBe(!isSaved);
});
