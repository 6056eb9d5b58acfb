import type { Locale } from '@/contracts/locales';

import { isolate, isRtl } from './text';

/** Several people under one label. The Arabic "and" stands right before the next name. */
export const joinNames = (names: readonly string[], lang: Locale): string =>
  names
    .map((name) => name.trim())
    .filter(Boolean)
    .join(isRtl(lang) ? ' و' : ' & ');

/**
 * A name for a text that is drawn. Android takes the direction of a text from its first letter: a
 * Latin name in front would turn an Arabic line round, and so would names and numbers alone. What is
 * kept or compared holds the plain name.
 */
export const shownName = (name: string, lang: Locale): string =>
  isRtl(lang) && name.trim() !== '' ? `\u200f${isolate(name)}` : name;

/** `joinNames` for a text that is drawn. */
export const shownNames = (names: readonly string[], lang: Locale): string =>
  joinNames(
    names.map((name) => shownName(name, lang)),
    lang,
  );
