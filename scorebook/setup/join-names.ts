import type { Locale } from '@/contracts/locales';

/** Several people under one label. The Arabic "and" stands right before the next name. */
export const joinNames = (names: readonly string[], lang: Locale): string =>
  names
    .map((name) => name.trim())
    .filter(Boolean)
    .join(lang === 'ar' ? ' و' : ' & ');
