import { useEffect, useState } from 'react';

import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import type { Locale } from '@/contracts/locales';
import { secureStore } from '@/platform/secure-store';
import { savedText } from '@/words/saved-text';

/**
 * Returns `text`, which says that a result is saved. Where the device keeps nothing, returns that it
 * is not saved, unless the user is signed in and the account answers: then it keeps the result.
 */
export function useKeptText(lang: Locale, text: string): string {
  const [hasAccount, setHasAccount] = useState(false);
  const { forgets } = secureStore;
  useEffect(() => {
    if (!forgets) return;
    mobileWebAccount()
      .currentAccount()
      .then((account) => setHasAccount(account !== null))
      .catch(() => undefined);
  }, [forgets]);
  return hasAccount ? text : savedText(lang, text);
}
