import { useEffect } from 'react';

import type { Locale } from '@/contracts/locales';
import { canNotify, clearNotices } from '@/gatherings/games/notices';
import { tableNews } from '@/gatherings/games/table-news';
import { onForeground, watchForeground } from '@/platform/app-state';
import { activeTables } from '@/rooms/active-tables/active-tables';

/** While the app is in the background, the phone looks now and then whether a game has started. */
export function useTableNews(lang: Locale): void {
  useEffect(() => {
    if (!canNotify) return;
    return onForeground((active) => {
      if (!active) tableNews.planChecks(lang).catch(() => undefined);
    });
  }, [lang]);
  // The app itself shows which tables are open now.
  useEffect(() => watchForeground((active) => void (active && clearNotices())), []);
  // Noted at once: a table that the player leaves is no longer among the active ones.
  useEffect(
    () => activeTables.subscribe(() => tableNews.markSeen(activeTables.snapshot().tables)),
    [],
  );
}
