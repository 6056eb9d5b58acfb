import type { Locale } from '@/contracts/locales';

/** Stands before the name of the player whose turn it is. */
export const turnWord: Record<Locale, string> = {
  ar: 'الدور',
  en: 'Turn',
  nl: 'Beurt',
  de: 'Am Zug',
  fr: 'Tour',
};
