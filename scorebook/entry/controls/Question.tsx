import type { Locale } from '@/contracts/locales';
import { SheetTitle } from '@/games/kit/notebook';

/** The question of a step. */
export function Question({ lang, children }: { lang: Locale; children: string }) {
  return (
    <SheetTitle lang={lang} size={21}>
      {children}
    </SheetTitle>
  );
}
