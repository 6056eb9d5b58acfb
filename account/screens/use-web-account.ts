import { useEffect, useState } from 'react';

import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import { onForeground } from '@/platform/app-state';
import { useObservable } from '@/platform/observable';
import { usePolling } from '@/platform/use-polling';

import { SignedInAccount, type SignedInState } from './signed-in-account';

const AGAIN_MS = 5000;

type ShownAccount = SignedInState & {
  /**
   * Whether the user is not signed in, as far as this device knows; false as long as `ready` is
   * false.
   */
  isGuest: boolean;
  /** Stays the same function in every render. */
  refresh: () => Promise<void>;
};

/**
 * Returns who is signed in. Asks the service again whenever the app comes to the foreground, and
 * every few seconds while it cannot be reached.
 */
export function useWebAccount(): ShownAccount {
  const [signedIn] = useState(() => new SignedInAccount(mobileWebAccount()));
  useEffect(() => signedIn.connect(), [signedIn]);
  // The name or face may have been changed on another phone with the same account.
  useEffect(() => onForeground((active) => void (active && signedIn.refresh())), [signedIn]);
  const state = useObservable(signedIn);
  usePolling(state.unread ? AGAIN_MS : null, () => void signedIn.refresh());
  const isGuest = state.ready && state.account === null;
  return { ...state, isGuest, refresh: signedIn.refresh };
}
