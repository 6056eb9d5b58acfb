import type { Locale } from '@/contracts/locales';

/** Shown when a text, such as a link, could be neither copied nor sent. */
export const shareFailed: Record<Locale, string> = {
  ar: 'تعذّرت المشاركة. جرّب مرة تانية.',
  en: 'Could not share. Try again.',
  nl: 'Delen mislukt. Probeer opnieuw.',
  de: 'Teilen fehlgeschlagen. Bitte erneut versuchen.',
  fr: 'Partage impossible. Réessaie.',
};
