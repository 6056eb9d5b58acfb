import { intlTag, type Locale } from '@/contracts/locales';

const MINUS = '\u2212';

/** Keeps a number with its sign, or several numbers, in order from left to right in Arabic text. */
export const leftToRight = (text: string | number): string => `\u2066${text}\u2069`;

/**
 * Writes how far something is, such as "1 / 5" for the first of five questions. In Arabic, a word
 * takes the place of the slash, beside which the eye may begin with either number.
 */
export const formatProgress = (lang: Locale, part: number, whole: number): string =>
  `${part}\u00A0${lang === 'ar' ? 'من' : '/'}\u00A0${whole}`;

/** Rounds to a whole number. NaN counts as 0. */
const wholeNumber = (value: number): number => Math.round(value) || 0;

/** Writes a number with Latin digits and the separators of the language. */
export function formatNumber(lang: Locale, value: number): string {
  return new Intl.NumberFormat(intlTag(lang), { maximumFractionDigits: 3 }).format(value);
}

/** Like `formatNumber`, for numbers that may be negative: with a minus sign but no plus. */
export function formatSignedNumber(lang: Locale, value: number): string {
  const digits = formatNumber(lang, Math.abs(value));
  return value < 0 ? leftToRight(MINUS + digits) : digits;
}

/** Writes a total of points as a whole number, with a minus sign but no plus. */
export function signedNumber(value: number): string {
  const whole = Math.round(value);
  return whole < 0 ? leftToRight(`${MINUS}${-whole}`) : String(whole);
}

/**
 * Puts "+" or "−" before the digits, and nothing before a zero. In Arabic text, the sign would move
 * to the other side of the number: use `formatSigned` there.
 */
export function withSign(value: number, digits = String(Math.abs(value))): string {
  if (value === 0) return digits;
  return (value > 0 ? '+' : MINUS) + digits;
}

/** Writes a change of points as a whole number with its sign, also within Arabic text. */
export const formatSigned = (value: number): string => leftToRight(withSign(wholeNumber(value)));

/**
 * Like `formatSigned`, for the results at an online table: puts only a left-to-right mark before
 * the number.
 */
export const cellNumber = (value: number): string => `\u200E${withSign(wholeNumber(value))}`;

/**
 * Writes the points on a player's name plate at the card table: with a plus or minus sign, and none
 * for zero.
 */
export const signedPoints = (points: number): string =>
  points > 0 ? withSign(points) : signedNumber(points);

/** Writes the points that a player has just won in a party game. Zero is written "+0". */
export const formatAward = (points: number): string => `+${points}`;
