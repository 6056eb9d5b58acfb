import type { Locale } from './locales';

/** Shown to the guests if the host has given no name. */
export const DEFAULT_HOST_NAMES: Record<Locale, string> = {
  ar: 'المضيف',
  en: 'Host',
  nl: 'Gastheer',
  de: 'Gastgeber',
  fr: 'Hôte',
};
