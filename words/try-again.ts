import type { Locale } from '@/contracts/locales';

/**
 * The label of buttons that try again. Arabic is missing, because it addresses one person and a
 * whole table differently.
 */
export const tryAgain: Record<Exclude<Locale, 'ar'>, string> = {
  en: 'Try again',
  nl: 'Opnieuw proberen',
  de: 'Erneut versuchen',
  fr: 'Réessayer',
};

/** What screen readers say for a spinner that has no label of its own. */
export const oneMoment: Record<Locale, string> = {
  ar: 'لحظة…',
  en: 'One moment…',
  nl: 'Even wachten…',
  de: 'Einen Moment …',
  fr: 'Un instant…',
};
