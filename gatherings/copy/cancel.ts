import type { Locale } from '@/contracts/locales';

/**
 * Closes what was opened to choose or to fill in. In Arabic it may also mean calling something off:
 * whoever is asked whether to delete it answers with other words.
 */
export const cancel: Record<Locale, string> = {
  ar: 'إلغاء',
  en: 'Cancel',
  nl: 'Annuleren',
  de: 'Abbrechen',
  fr: 'Annuler',
};
