import { useEffect, useState } from 'react';

import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import type { Locale } from '@/contracts/locales';
import { secureStore } from '@/platform/secure-store';
import { savedText } from '@/words/saved-text';

/**
 * Returns `text`, which says that a result is saved. Where a browser keeps nothing, returns that it
 * is not saved, unless the user is signed in: the account keeps the result then.
 */
export function useKeptText(lang: Locale, text: string): string {
  const [signedIn, setSignedIn] = useState(false);
  useEffect(() => {
    if (!secureStore.forgets) return;
    mobileWebAccount()
      .accessToken()
      .then((token) => setSignedIn(token !== null))
      .catch(() => undefined);
  }, []);
  return signedIn ? text : savedText(lang, text);
}
