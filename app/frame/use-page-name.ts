import { useEffect, useRef } from 'react';

import type { ScreenName } from '@/app/screens';
import type { Locale } from '@/contracts/locales';
import { namePage } from '@/platform/page';

/** Those who don't see a change of screen hear of it. The language is null until it is known. */
export function usePageName(screen: ScreenName, lang: Locale | null): void {
  const shown = useRef(screen);
  useEffect(() => {
    if (!lang) return;
    namePage(lang, screen !== shown.current);
    shown.current = screen;
  }, [screen, lang]);
}
