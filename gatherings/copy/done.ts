import type { Locale } from '@/contracts/locales';

/** For the button with which a guest puts away the news that a gathering was deleted. */
export const done: Record<Locale, string> = {
  ar: 'تمام',
  en: 'Done',
  nl: 'Oké',
  de: 'Alles klar',
  fr: 'C’est noté',
};
