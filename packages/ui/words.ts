import type { Locale } from '@/contracts/locales';

/** On every button that tries again. Arabic asks one person and a whole table differently. */
export const tryAgain: Record<Exclude<Locale, 'ar'>, string> = {
  en: 'Try again',
  nl: 'Opnieuw proberen',
  de: 'Erneut versuchen',
  fr: 'Réessayer',
};
