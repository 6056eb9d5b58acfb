/*
 * Renders the hook for a device that keeps results and for one that forgets them, with an account
 * that is absent, signed in or unreachable.
 */
import { act, renderHook } from '@testing-library/react-native';

import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import { secureStore } from '@/platform/secure-store';
import { scoreCopy } from '@/words/score/score-copy';

import { useKeptText } from './use-kept-text';

const account = { email: 'rima@x.org', name: 'Rima', avatarId: 7 };
const unreachable = async () => Promise.reject(new Error('network'));

test.each([
  ['saved on a device that keeps it', false, async () => null, 'Saved!'],
  ['not saved where a browser keeps nothing', true, async () => null, scoreCopy.en.unsaved],
  ['saved in such a browser, too, if the user is signed in', true, async () => account, 'Saved!'],
  ['not saved there if the account cannot be reached', true, unreachable, scoreCopy.en.unsaved],
])('a result is called %s', async (_what, forgets, currentAccount, said) => {
  // The hook reads `forgets` while it renders, so this must be set first.
  Object.assign(secureStore, { forgets });
  jest.spyOn(mobileWebAccount(), 'currentAccount').mockImplementation(currentAccount);
  const { result } = renderHook(() => useKeptText('en', 'Saved!'));
  // The empty `act` lets the effect and the account's promise settle; before that, a signed-in
  // user would still see the unsaved text.
  await act(async () => {});
  expect(result.current).toBe(said);
});
