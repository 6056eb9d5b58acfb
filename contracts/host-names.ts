import type { Locale } from './locales';

/** What the guests read where the host gave no name. */
export const DEFAULT_HOST_NAMES: Record<Locale, string> = {
  ar: 'المضيف',
  en: 'Host',
  nl: 'Gastheer',
  de: 'Gastgeber',
  fr: 'Hôte',
};
