import type { Locale } from '@/contracts/locales';

import { formatSignedNumber } from './numbers';

/** The two forms of a word, such as "point" and "points". */
export type PluralForms = readonly [one: string, several: string];

const points: Record<Locale, PluralForms> = {
  ar: ['نقطة', 'نقاط'],
  en: ['point', 'points'],
  nl: ['punt', 'punten'],
  de: ['Punkt', 'Punkte'],
  fr: ['point', 'points'],
};

/**
 * Whether an Arabic word is in the plural after this number: after 3 to 10, and after larger
 * numbers whose last two digits are 03 to 10.
 */
export const takesArabicPlural = (count: number): boolean => count % 100 >= 3 && count % 100 <= 10;

/** What the names of counted texts end with, such as `tricksOne` and `tricksFew`. */
export type CountForm = 'One' | 'Two' | 'Few' | 'Many';

/**
 * Returns which form of a word goes with a number. Arabic uses all four, the other languages only
 * singular and plural.
 */
export function countForm(count: number): CountForm {
  if (count === 1) return 'One';
  if (count === 2) return 'Two';
  return takesArabicPlural(count) ? 'Few' : 'Many';
}

/**
 * Returns the form of a word that follows a number. For Arabic see `takesArabicPlural`; French has
 * the plural from 2 on.
 */
export function pluralForm(lang: Locale, count: number, [one, several]: PluralForms): string {
  const size = Math.abs(count);
  if (lang === 'fr') return size < 2 ? one : several;
  if (lang !== 'ar') return size === 1 ? one : several;
  return takesArabicPlural(size) ? several : one;
}

/** Returns a function that writes a number with its word, as in "3 cards". */
export const counted =
  (lang: Locale, ...forms: PluralForms) =>
  (count: number) =>
    `${count} ${pluralForm(lang, count, forms)}`;

export const pointsWord = (lang: Locale, count: number): string =>
  pluralForm(lang, count, points[lang]);

/** Writes a number of points with its word, as in "12 points". */
export const countPoints = (lang: Locale, count: number): string =>
  `${formatSignedNumber(lang, count)} ${pointsWord(lang, count)}`;
