import type { Locale } from '@/contracts/locales';

import { ar } from './questions/ar';
import { de } from './questions/de';
import { en } from './questions/en';
import { fr } from './questions/fr';
import { nl } from './questions/nl';

/**
 * A question must never change its position, which is the same in every language: the phones at a
 * table choose the current question by it.
 */
export const yesnoQuestions: Record<Locale, readonly string[]> = { ar, en, nl, de, fr };

/** The words that must not be said by the player who answers. */
export const bans: Record<Locale, readonly string[]> = {
  ar: ['إي', 'لأ', 'نعم', 'لا', 'أيوه', 'أكيد'],
  en: ['yes', 'no', 'yeah', 'nope', 'yep', 'certainly'],
  nl: ['ja', 'nee', 'jawel', 'nope', 'jep', 'zeker'],
  de: ['ja', 'nein', 'nee', 'nö', 'jep', 'klar'],
  fr: ['oui', 'non', 'ouais', 'nan', 'ouaip', 'carrément'],
};
