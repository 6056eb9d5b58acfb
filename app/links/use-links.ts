import { useEffect, useEffectEvent } from 'react';

import type { Locale } from '@/contracts/locales';
import { initialLink, onLink } from '@/platform/links';
import { privateStore } from '@/platform/private-store';
import { settings } from '@/platform/settings';

import { parseDeepLink } from './deep-link';
import { hostLinkSaved } from './notice';
import { openLink } from './open-link';
import type { Move } from '../frame/Frame';

/** Follows the link that opened the app, and those that reach it later. */
export function useLinks(move: Move, lang: Locale): void {
  const follow = useEffectEvent((link: string | null) => {
    if (!link) return;
    move((state) => openLink(state, link, settings.webOrigin));

    const target = parseDeepLink(link, settings.webOrigin);
    if (target?.kind !== 'host') return;
    const keep = async () => {
      const store = await privateStore('device-profile');
      await store.set('host-link.pending', target.token);
      move((state) => ({ ...state, appNotice: hostLinkSaved[lang] }));
    };
    // Without the notice the host knows that the link is still needed.
    keep().catch(() => undefined);
  });

  useEffect(() => {
    initialLink().then(follow, () => undefined);
    return onLink(follow);
  }, []);
}
