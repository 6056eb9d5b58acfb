import type { Locale } from '@/contracts/locales';

/**
 * For the button that closes a dialog or a form. Questions about deleting need other words: in
 * Arabic, this one may also mean calling the gathering off.
 */
export const cancel: Record<Locale, string> = {
  ar: 'إلغاء',
  en: 'Cancel',
  nl: 'Annuleren',
  de: 'Abbrechen',
  fr: 'Annuler',
};
