/*
 * Holds the texts about choosing a language, in each language of the app. `LanguageScreen` looks
 * them up by the language just tapped, so they change before anything is saved.
 */
import type { Locale } from '@/contracts/locales';

/**
 * Each language must provide all five texts, or the type check fails.
 */
type LanguageCopy = Record<'title' | 'lead' | 'save' | 'back' | 'error', string>;

/**
 * `error` speaks of both saving and restoring, so the same text fits a failed start and a failed
 * save.
 */
export const languageCopy: Record<Locale, LanguageCopy> = {
  ar: {
    title: 'اللغة',
    lead: 'كل ضيف بيختار لغته، والطاولة وحدة',
    save: 'احفظ اللغة',
    back: 'رجوع',
    error: 'تعذّر حفظ اللغة أو استعادتها. جرّب اختيارها مرة تانية.',
  },
  en: {
    title: 'Language',
    lead: 'Everyone chooses a language. One shared table.',
    save: 'Save language',
    back: 'Back',
    error: 'Could not save or restore the language. Please choose it again.',
  },
  nl: {
    title: 'Taal',
    lead: 'Iedereen kiest een taal. Eén gezamenlijke tafel.',
    save: 'Taal opslaan',
    back: 'Terug',
    error: 'De taal kon niet worden opgeslagen of hersteld. Kies opnieuw.',
  },
  de: {
    title: 'Sprache',
    lead: 'Jeder wählt seine Sprache. Ein gemeinsamer Tisch.',
    save: 'Sprache speichern',
    back: 'Zurück',
    error: 'Sprache konnte nicht gespeichert oder geladen werden. Bitte erneut wählen.',
  },
  fr: {
    title: 'Langue',
    lead: 'Chacun choisit sa langue. Une même table.',
    save: 'Enregistrer la langue',
    back: 'Retour',
    error: 'Impossible d’enregistrer ou de restaurer la langue. Choisis-la à nouveau.',
  },
};
