/*
 * Runs `useLinks` with a host link as the one that opened the app, once with a working store and
 * once with a failing one. The gatherings open either way; only the notice depends on the save.
 */
import { act, renderHook } from '@testing-library/react-native';
import { Linking } from 'react-native';

import { INITIAL, type RootState } from '@/app/root/state';
import { WEB_HOSTS } from '@/contracts/web-hosts';
import { secureStore } from '@/platform/secure-store';

import { hostLinkSaved } from './notice';
import { useLinks } from './use-links';

const token = `${'aB3_-'.repeat(8)}xyz`;

test.each([
  ['kept', null, hostLinkSaved],
  ['lost', new Error('The disk is full'), null],
])('the host is told that the link was saved only if it was: %s', async (_, failure, notice) => {
  Object.assign(secureStore, { failure });
  jest
    .spyOn(Linking, 'getInitialURL')
    .mockResolvedValue(`https://${WEB_HOSTS[0]}/h/${token}?fbclid=Iw4R`);
  let state: RootState = INITIAL;
  renderHook(() => useLinks((change) => (state = change(state))));
  // The link and the save arrive through promises, whose callbacks run before this timer fires.
  await act(async () => new Promise((resolve) => setTimeout(resolve)));
  expect(state).toMatchObject({ screen: 'gatherings', appNotice: notice });
});
