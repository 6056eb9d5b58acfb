/*
 * Tests the start hook against the in-memory store: when the account dialog shows, and which
 * account its port loads when the service fails. `start` mounts the hook on a real reducer, so its
 * moves change a state that the tests can read.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { useReducer } from 'react';

import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import type { MemoryStore } from '@/platform/memory-store';
import { secureStore } from '@/platform/secure-store';

import { INITIAL, type RootState } from './state';
import { useAccountAtStart } from './use-account-at-start';

const store = secureStore as MemoryStore;

/** Starts the part of the app that asks about an account. */
async function start() {
  const { result, unmount } = renderHook(() => {
    const [root, move] = useReducer(
      (state: RootState, change: (state: RootState) => RootState) => change(state),
      INITIAL,
    );
    return { ...root, ...useAccountAtStart(move) };
  });
  // The hook asks the store in promises that nobody awaits; one timer turn lets them settle inside
  // `act`.
  await act(async () => new Promise((resolve) => setTimeout(resolve)));
  return { result, unmount };
}

test('the app asks about an account until the dialog was closed once, or if the store cannot be read', async () => {
  const first = await start();
  expect(first.result.current.gateVisible).toBe(true);
  act(() => first.result.current.dismissGate());
  expect(first.result.current.gateVisible).toBe(false);
  // `dismissGate` does not wait for the write, so the test must, before it mounts the hook a
  // second time.
  await waitFor(() => expect([...store.entries.values()]).toContain('1'));
  first.unmount();

  expect((await start()).result.current.gateVisible).toBe(false);
  store.failure = new Error('locked');
  expect((await start()).result.current.gateVisible).toBe(true);
});

test('while the service is out of reach, the account’s name is the one that this device knows', async () => {
  const { result } = await start();
  const account = mobileWebAccount();
  jest.spyOn(account, 'currentAccount').mockRejectedValue(new Error('network'));
  const huda = { email: 'huda@x.org', name: 'Huda', avatarId: 33 };
  // `load` falls back to `keptAccount` only when `currentAccount` rejects.
  jest.spyOn(account, 'keptAccount').mockResolvedValue(huda);
  expect(await result.current.port.load()).toEqual(huda);
});
