import type { Locale } from '@/contracts/locales';

import { ar } from './questions/ar';
import { de } from './questions/de';
import { en } from './questions/en';
import { fr } from './questions/fr';
import { nl } from './questions/nl';

/** A question keeps its place, the same in every language: the phones of a room go by it. */
export const yesnoQuestions: Record<Locale, readonly string[]> = { ar, en, nl, de, fr };

/** What the player who answers may not say. */
export const bans: Record<Locale, readonly string[]> = {
  ar: ['إي', 'لأ', 'نعم', 'لا', 'أيوه', 'أكيد'],
  en: ['yes', 'no', 'yeah', 'nope', 'yep', 'certainly'],
  nl: ['ja', 'nee', 'jawel', 'nope', 'jep', 'zeker'],
  de: ['ja', 'nein', 'nee', 'nö', 'jep', 'klar'],
  fr: ['oui', 'non', 'ouais', 'nan', 'ouaip', 'carrément'],
};
