/*
 * Shows the text of a question as a sheet title of size 18.
 */
import type { Locale } from '@/contracts/locales';
import { SheetTitle } from '@/games/kit/notebook';

export function Question({ lang, children }: { lang: Locale; children: string }) {
  return (
    <SheetTitle lang={lang} size={18}>
      {children}
    </SheetTitle>
  );
}
