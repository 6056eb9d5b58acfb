import { useEffect, useState } from 'react';

import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import { useObservable } from '@/platform/observable';
import { usePolling } from '@/platform/use-polling';

import { SignedInAccount, type SignedInState } from './signed-in-account';

const AGAIN_MS = 5000;

type ShownAccount = SignedInState & {
  /** Nobody is signed in: until that is known, nobody is taken for a guest. */
  isGuest: boolean;
  /** Stays the same function. */
  refresh: () => Promise<void>;
};

/** Who is signed in, for a screen to show. */
export function useWebAccount(): ShownAccount {
  const [signedIn] = useState(() => new SignedInAccount(mobileWebAccount()));
  useEffect(() => signedIn.connect(), [signedIn]);
  const state = useObservable(signedIn);
  usePolling(state.unread ? AGAIN_MS : null, () => void signedIn.refresh());
  const isGuest = state.ready && state.account === null;
  return { ...state, isGuest, refresh: signedIn.refresh };
}
