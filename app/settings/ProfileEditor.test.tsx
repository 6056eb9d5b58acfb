import { act, fireEvent, render, screen, userEvent } from '@testing-library/react-native';

import type { AccountProfilePort } from '@/account/profile/device-profile';
import { useDeviceProfile } from '@/account/profile/use-device-profile';
import { flushPromises } from '@/account/test-service';

import { profileWords } from './profile-words';
import { ProfileEditor } from './ProfileEditor';

const words = profileWords.en;
const name = () => screen.getByLabelText(words.yourName);

function Settings({ account, open }: { account: AccountProfilePort; open: boolean }) {
  const device = useDeviceProfile(account);
  return open && <ProfileEditor device={device} lang="en" signedIn />;
}

test('the settings show a name that was changed on another phone, and saving a new ring keeps it', async () => {
  const profile = { email: 'rima@x.org', name: 'Rima', avatarId: 7 };
  const save = jest.fn(async () => null);
  const account = { load: async () => ({ ...profile }), save, subscribe: () => () => {} };
  render(<Settings account={account} open={false} />);
  await act(flushPromises);

  profile.name = 'Rima K.';
  screen.rerender(<Settings account={account} open />);
  await act(flushPromises);
  expect(name()).toHaveDisplayValue('Rima K.');
  await userEvent.press(screen.getByRole('radio', { name: `${words.frame} 3` }));
  await userEvent.press(screen.getByRole('button', { name: words.save }));
  expect(screen.getAllByText(words.saved)).not.toHaveLength(0);
  expect(save).not.toHaveBeenCalled();

  // Reading an unchanged profile again does not replace what is being typed.
  screen.rerender(<Settings account={account} open={false} />);
  screen.rerender(<Settings account={account} open />);
  fireEvent.changeText(name(), 'Rimaaa');
  await act(flushPromises);
  expect(name()).toHaveDisplayValue('Rimaaa');
});
