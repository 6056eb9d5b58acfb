import { useEffect, useState } from 'react';

import { smartGoogleSignIn } from '@/account/google/flows';
import { googleAuth } from '@/account/google/google-auth';
import type { AccountProfilePort } from '@/account/profile/device-profile';
import { mobileWebAccount } from '@/account/web-account/mobile-web-account';

import { canAskLater } from './ask-later';
import type { Navigate } from './state';

function accountPort(): AccountProfilePort {
  const account = mobileWebAccount();
  return {
    // While the service is out of reach, the account counts as this device remembers it. Without a
    // name, the phone would take over that of the next reply, and rename the account.
    load: () => account.currentAccount().catch(() => account.keptAccount()),
    recall: () => account.keptAccount(),
    save: (profile) => account.saveProfile(profile),
    subscribe: (listener) => account.subscribeIdentity(listener),
  };
}

/**
 * Signs a Google user in again when the app starts, and asks a new user about an account. The app
 * does not wait for this.
 */
export function useAccountAtStart(move: Navigate) {
  const [port] = useState(accountPort);

  useEffect(() => {
    let mounted = true;
    const account = mobileWebAccount();
    void smartGoogleSignIn(account, googleAuth());
    void Promise.all([account.gateSeen(), canAskLater()]).then(([seen, later]) => {
      if (mounted && !seen && !later) move((state) => ({ ...state, gateVisible: true }));
    });
    return () => {
      mounted = false;
    };
  }, [move]);

  const dismissGate = () => {
    move((state) => ({ ...state, gateVisible: false }));
    void mobileWebAccount().markGateSeen();
  };
  return { port, dismissGate };
}
