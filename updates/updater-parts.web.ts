import { withDeadline } from '@/account/deadline';
import { MemoryStore } from '@/platform/memory-store';
import { fetchNewestPage, loadedRelease } from '@/platform/page';

import { parseLatest } from './latest';
import { describeRelease } from './release';
import type { UpdateLink } from './update-links';
import { TIMEOUT_MS, UPDATE_CACHE_KEY, type UpdaterParts } from './updater';

/**
 * In a browser, the app is outdated as soon as the service has another page than the one that is
 * shown. The Android app may be newer or older than both.
 */
export function makeUpdaterParts(): UpdaterParts {
  const installed = parseLatest(loadedRelease()) ?? describeRelease();
  const [visit] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  // The first check can wait, as the page has just come from the service. Only after "back" does the
  // browser show one that it has kept, however old that is.
  const checkedAt = visit?.type === 'back_forward' ? 0 : Date.now();
  // In memory, because the next visit may show another page.
  const store = new MemoryStore(new Map([[UPDATE_CACHE_KEY, JSON.stringify({ checkedAt })]]));
  return {
    installed,
    referrer: async () => '',
    store,
    fetchLatest: async () => {
      const page = await withDeadline(TIMEOUT_MS, fetchNewestPage);
      if (!page?.isOther) return page && installed;
      const latest = parseLatest(page.release) ?? describeRelease();
      // Another page is always an update, also an older one that the service was given back.
      return { ...latest, build: Math.max(latest.build, installed.build + 1) };
    },
  };
}

/**
 * Loads the newest page, unless the service is away or, meanwhile, the user has begun a game or
 * typed something.
 */
export async function update(_link: UpdateLink, isHeld: () => boolean): Promise<void> {
  const wasHeld = isHeld();
  const page = await withDeadline(TIMEOUT_MS, fetchNewestPage).catch(() => null);
  if (!page || (isHeld() && !wasHeld)) return;
  // The user has asked for the update on a screen on which they have typed: lets the browser ask
  // whether that may be lost.
  const ask = (event: Event) => event.preventDefault();
  if (wasHeld) window.addEventListener('beforeunload', ask, { once: true });
  window.location.reload();
}
