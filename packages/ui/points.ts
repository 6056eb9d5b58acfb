import type { Locale } from '@/contracts/locales';
import { counted, pluralForm, type PluralForms } from '@/words/plurals';

import { formatSignedNumber } from './numbers';

const points: Record<Locale, PluralForms> = {
  ar: ['نقطة', 'نقاط'],
  en: ['point', 'points'],
  nl: ['punt', 'punten'],
  de: ['Punkt', 'Punkte'],
  fr: ['point', 'points'],
};

const arabicPoints = counted('ar', 'نقطة وحدة', 'نقطتين', '{n} نقاط', '{n} نقطة');

/** Returns the word for points that stands beside or below a figure. */
export const pointsWord = (lang: Locale, count: number): string =>
  pluralForm(lang, count, points[lang]);

/** Writes a number of points with its word, as in "12 points". */
export function countPoints(
  lang: Locale,
  count: number,
  digits = formatSignedNumber(lang, count),
): string {
  if (lang !== 'ar') return `${digits} ${pointsWord(lang, count)}`;
  const text = arabicPoints(Math.abs(count), digits);
  // Without a figure, the minus sign has to be a word as well.
  return count === -1 || count === -2 ? `ناقص ${text}` : text;
}
