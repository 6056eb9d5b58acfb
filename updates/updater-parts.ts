/*
 * Connects the Updater to the phone: the installed app, its referrer, a text store and the
 * announcement on the service. Updating means no more than opening the given link.
 */
import { fetchJson } from '@/account/request';
import { settings } from '@/platform/settings';
import { textStore } from '@/platform/text-store';
import { installReferrer, thisApp } from '@/platform/this-app';

import { parseLatest } from './latest';
import { openUpdateLink } from './open-update-link';
import type { UpdateLink } from './update-links';
import { TIMEOUT_MS, type UpdaterParts } from './updater';

/** On a phone, the service announces the newest Android app. */
export function makeUpdaterParts(): UpdaterParts {
  const { version, build } = thisApp();
  // Number turns null and '' into 0, which becomes null below, so that isOutdated goes by the
  // version instead.
  const number = Number(build);
  return {
    installed: { version, build: Number.isInteger(number) && number > 0 ? number : null },
    referrer: installReferrer,
    store: {
      get: (key) => textStore.get(`lumora.${key}`),
      set: (key, text) => textStore.set(`lumora.${key}`, text),
    },
    fetchLatest: async () => {
      const url = `${settings.webOrigin}/download/lumora-android-test.json`;
      const headers = { accept: 'application/json' };
      const answer = await fetchJson(url, { headers, timeoutMs: TIMEOUT_MS });
      // On null, Updater.check stores nothing, so the check stays due.
      return answer.ok ? parseLatest(answer.body) : null;
    },
  };
}

/** Leads the user to the newest build. */
export const update = (link: UpdateLink, _isHeld: () => boolean): Promise<void> =>
  openUpdateLink(link);
