import type { Locale } from '@/contracts/locales';
import { countForm } from '@/words/plurals';

import { ar } from './copy/ar';
import { de } from './copy/de';
import { en, type SheddingWords } from './copy/en';
import { fr } from './copy/fr';
import { nl } from './copy/nl';

export type { SheddingWords } from './copy/en';

export const sheddingCopy: Record<Locale, SheddingWords> = { ar, en, nl, de, fr };

const latinNames = ['Rima', 'Sami'];
export const sheddingDefaultNames: Record<Locale, readonly string[]> = {
  ar: ['ريما', 'سامي'],
  en: latinNames,
  nl: latinNames,
  de: latinNames,
  fr: latinNames,
};

/** When at most this many moves are left, the table begins to count them down. */
export const SHEDDING_WARN_MOVES = 30;

/**
 * Picks the form that fits the number: Arabic has one for two, and another one from three to ten.
 */
export function movesLeftLine(copy: SheddingWords, n: number): string {
  return copy[`movesLeft${countForm(n)}`].replace('{n}', String(n));
}

export function sheddingRules(copy: SheddingWords, limit: number): string[] {
  return copy.rules.map((rule) => rule.replace('{limit}', String(limit)));
}
