import { intlTag, type Locale } from '@/contracts/locales';

const MINUS = '\u2212';

/** Keeps a sign on the left of its digits inside Arabic text. */
const leftToRight = (text: string): string => `\u2066${text}\u2069`;

/** Rounds to a whole number; what is no number counts as 0. */
const wholeNumber = (value: number): number => Math.round(value) || 0;

/** A number with Latin digits and the language's own marks between them. */
export function formatNumber(lang: Locale, value: number): string {
  return new Intl.NumberFormat(intlTag(lang), { maximumFractionDigits: 3 }).format(value);
}

/** For a number that may be negative: as `formatNumber`, with a minus sign but no plus. */
export function formatSignedNumber(lang: Locale, value: number): string {
  const digits = formatNumber(lang, Math.abs(value));
  return value < 0 ? leftToRight(MINUS + digits) : digits;
}

/** A total of points as a whole number, with a minus sign but no plus. */
export function signedNumber(value: number): string {
  const whole = Math.round(value);
  return whole < 0 ? leftToRight(`${MINUS}${-whole}`) : String(whole);
}

/**
 * Puts "+" or "−" before the digits, and nothing before a zero. In Arabic text the result needs a
 * direction of its own, or the sign changes sides: most callers want `formatSigned`.
 */
export function withSign(value: number, digits = String(Math.abs(value))): string {
  if (value === 0) return digits;
  return (value > 0 ? '+' : MINUS) + digits;
}

/** A change of points as a whole number with its sign. */
export const formatSigned = (value: number): string => leftToRight(withSign(wholeNumber(value)));

/** As `formatSigned`, for the cells of a table's record: they begin with a left-to-right mark. */
export const cellNumber = (value: number): string => `\u200E${withSign(wholeNumber(value))}`;

/** The points on a player's plate at the card table. */
export const signedPoints = (points: number): string =>
  points > 0 ? withSign(points) : signedNumber(points);

/** What a round of a party game brought a player. Nothing is written "+0". */
export const formatAward = (points: number): string => `+${points}`;
