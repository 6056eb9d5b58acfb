import type { Locale } from '@/contracts/locales';

/** On every button that tries again. Arabic asks one person and a whole table differently. */
export const tryAgain: Record<Exclude<Locale, 'ar'>, string> = {
  en: 'Try again',
  nl: 'Opnieuw proberen',
  de: 'Erneut versuchen',
  fr: 'Réessayer',
};

/** What a turning wheel is called. */
export const oneMoment: Record<Locale, string> = {
  ar: 'لحظة…',
  en: 'One moment…',
  nl: 'Even wachten…',
  de: 'Einen Moment …',
  fr: 'Un instant…',
};
