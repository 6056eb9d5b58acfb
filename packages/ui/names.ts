import type { Locale } from '@/contracts/locales';

import { isolate, isRtl } from './text';

/** Several people under one label. The Arabic "and" stands right before the next name. */
export const joinNames = (names: readonly string[], lang: Locale): string =>
  names
    .map((name) => name.trim())
    .filter(Boolean)
    .join(isRtl(lang) ? ' و' : ' & ');

const ARABIC = /\p{Script=Arabic}/u;

/**
 * A name for a text that is drawn. Android takes the direction of a text from its first letter: a
 * Latin name in front would turn an Arabic line round, and so would names and numbers alone. In the
 * other languages an Arabic name would draw the number after it to its other side. What is kept or
 * compared holds the plain name.
 */
export function shownName(name: string, lang: Locale): string {
  if (isRtl(lang)) return name.trim() === '' ? name : `\u200f${isolate(name)}`;
  return ARABIC.test(name) ? `\u200e${isolate(name)}` : name;
}

/** Names, or other texts of people's own, side by side in a text that is drawn. */
export const shownInRow = (names: readonly string[], lang: Locale): string =>
  names.map((name) => shownName(name, lang)).join(' · ');

/** `joinNames` for a text that is drawn. */
export const shownNames = (names: readonly string[], lang: Locale): string =>
  joinNames(
    names.map((name) => shownName(name, lang)),
    lang,
  );

/**
 * For a text that is drawn: a team's own name, or its players' as `joinNames` has kept them. Many an
 * Arabic name begins with the letter that means "and": among Latin ones it must stay in one piece.
 */
export const shownTeamName = (name: string, lang: Locale): string =>
  name
    .split(isRtl(lang) ? /( و| & )/ : /( & )/)
    .map((part, index) => (index % 2 === 0 ? shownName(part, lang) : part))
    .join('');
