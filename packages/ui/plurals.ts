import type { Locale } from '@/contracts/locales';

import { formatSignedNumber } from './numbers';

/** A word's two forms: "point" and "points". */
export type PluralForms = readonly [one: string, several: string];

const points: Record<Locale, PluralForms> = {
  ar: ['نقطة', 'نقاط'],
  en: ['point', 'points'],
  nl: ['punt', 'punten'],
  de: ['Punkt', 'Punkte'],
  fr: ['point', 'points'],
};

/** The form that follows a number. Arabic takes the plural after 3 to 10 alone, also at a
 * number's end; French from 2. */
export function pluralForm(lang: Locale, count: number, [one, several]: PluralForms): string {
  const size = Math.abs(count);
  if (lang === 'fr') return size < 2 ? one : several;
  if (lang !== 'ar') return size === 1 ? one : several;
  return size % 100 >= 3 && size % 100 <= 10 ? several : one;
}

export const pointsWord = (lang: Locale, count: number): string =>
  pluralForm(lang, count, points[lang]);

/** As in "12 points". */
export const countPoints = (lang: Locale, count: number): string =>
  `${formatSignedNumber(lang, count)} ${pointsWord(lang, count)}`;
