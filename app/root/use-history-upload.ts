import { useEffect } from 'react';

import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import { whenResultKept } from '@/games/history/game-history';

/** Sends each finished game to the account that is signed in. */
export function useHistoryUpload(): void {
  useEffect(() => {
    whenResultKept((result) => mobileWebAccount().keepResult(result));
    return () => whenResultKept(null);
  }, []);
}
