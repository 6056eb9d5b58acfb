import { useEffect, useRef } from 'react';

import type { ScreenName } from '@/app/screens';
import type { Locale } from '@/contracts/locales';
import { namePage } from '@/platform/page';

/**
 * Names the browser's page after the screen. After a change of screen, usually also moves the focus
 * to its heading, so that screen readers announce it. The language is null until it is known.
 */
export function usePageName(screen: ScreenName, lang: Locale | null): void {
  const shown = useRef(screen);
  useEffect(() => {
    if (!lang) return;
    namePage(lang, screen !== shown.current);
    shown.current = screen;
  }, [screen, lang]);
}
