import { useEffect } from 'react';

import type { Locale } from '@/contracts/locales';
import { canNotify } from '@/gatherings/games/notices';
import { tableNews } from '@/gatherings/games/table-news';
import { onForeground } from '@/platform/app-state';
import { activeTables } from '@/rooms/active-tables/active-tables';

/** While the app is in the background, the phone looks now and then whether a game has started. */
export function useTableNews(lang: Locale): void {
  useEffect(() => {
    if (!canNotify) return;
    return onForeground((active) => {
      if (!active) tableNews.planChecks(lang).catch(() => undefined);
    });
  }, [lang]);
  // Noted at once: a table that the player leaves is no longer among the active ones.
  useEffect(
    () => activeTables.subscribe(() => tableNews.markSeen(activeTables.snapshot().tables)),
    [],
  );
}
