import { useEffect, useState } from 'react';

import { useObservable } from '@/platform/observable';

import { SignedInAccount, type SignedInState } from './signed-in-account';
import { mobileWebAccount } from '../web-account/mobile-web-account';

/** Who is signed in, for a screen to show; `refresh` stays the same function. */
export function useWebAccount(): SignedInState & { refresh: () => Promise<void> } {
  const [signedIn] = useState(() => new SignedInAccount(mobileWebAccount()));
  useEffect(() => signedIn.connect(), [signedIn]);
  return { ...useObservable(signedIn), refresh: signedIn.refresh };
}
