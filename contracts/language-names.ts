import type { Locale } from './locales';

/** What each language calls itself. */
export const languageNames: Record<Locale, string> = {
  ar: 'العربية',
  en: 'English',
  nl: 'Nederlands',
  de: 'Deutsch',
  fr: 'Français',
};
