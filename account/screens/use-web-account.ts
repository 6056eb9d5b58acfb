import { useEffect, useState } from 'react';

import { useObservable } from '@/platform/observable';
import { usePolling } from '@/platform/use-polling';

import { SignedInAccount, type SignedInState } from './signed-in-account';
import { mobileWebAccount } from '../web-account/mobile-web-account';

const AGAIN_MS = 5000;

/** Who is signed in, for a screen to show; `refresh` stays the same function. */
export function useWebAccount(): SignedInState & { refresh: () => Promise<void> } {
  const [signedIn] = useState(() => new SignedInAccount(mobileWebAccount()));
  useEffect(() => signedIn.connect(), [signedIn]);
  const state = useObservable(signedIn);
  usePolling(state.unread ? AGAIN_MS : null, () => void signedIn.refresh());
  return { ...state, refresh: signedIn.refresh };
}
