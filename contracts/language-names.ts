import type { Locale } from './locales';

/** The name of each language in that language. */
export const languageNames: Record<Locale, string> = {
  ar: 'العربية',
  en: 'English',
  nl: 'Nederlands',
  de: 'Deutsch',
  fr: 'Français',
};
