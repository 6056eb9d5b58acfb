import { useEffect } from 'react';

import type { Navigate } from '@/app/root/state';
import { parseSharedLink } from '@/contracts/links';
import { initialLink, onLink } from '@/platform/links';
import { privateStore } from '@/platform/private-store';
import { secureStore } from '@/platform/secure-store';
import { settings } from '@/platform/settings';

import { hostLinkSaved } from './notice';
import { openLink } from './open-link';

/** Follows the link that opened the app, and those that reach it later. */
export function useLinks(move: Navigate): void {
  useEffect(() => {
    const follow = (link: string | null) => {
      if (!link) return;
      move((state) => openLink(state, link, settings.webOrigin));

      const target = parseSharedLink(link, settings.webOrigin);
      if (target?.kind !== 'host') return;
      keepHostLink(target.token).then(
        () => {
          if (!secureStore.forgets) move((state) => ({ ...state, appNotice: hostLinkSaved }));
        },
        // Without the notice, the host can tell that the link was not saved.
        () => undefined,
      );
    };
    initialLink().then(follow, () => undefined);
    return onLink(follow);
  }, [move]);
}

async function keepHostLink(token: string): Promise<void> {
  const store = await privateStore('device-profile');
  await store.set('host-link.pending', token);
}
