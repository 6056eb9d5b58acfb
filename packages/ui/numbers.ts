import { intlTag, type Locale } from '@/contracts/locales';

/** A number with Latin digits and the language's own marks between them. */
export function formatNumber(lang: Locale, value: number): string {
  return new Intl.NumberFormat(intlTag(lang), { maximumFractionDigits: 3 }).format(value);
}

/** For a number that may be negative: the minus stays on the left of the digits in Arabic too. */
export function formatSignedNumber(lang: Locale, value: number): string {
  const digits = formatNumber(lang, Math.abs(value));
  return value < 0 ? `\u2066\u2212${digits}\u2069` : digits;
}
