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
      if (active) return;
      const played = activeTables.snapshot().tables.map(({ code }) => code);
      tableNews.leave(lang, played).catch(() => undefined);
    });
  }, [lang]);
}
