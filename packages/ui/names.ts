import type { Locale } from '@/contracts/locales';
import { cutLetters } from '@/contracts/names';

import { isolate, isRtl } from './text';

/** Joins the names of several people. The Arabic "and" is written together with the next name. */
export const joinNames = (names: readonly string[], lang: Locale): string =>
  names
    .map((name) => name.trim())
    .filter(Boolean)
    .join(isRtl(lang) ? ' و' : ' & ');

const ARABIC = /\p{Script=Arabic}/u;

/**
 * Returns a name with marks that keep it and its surroundings in the right direction. Android takes
 * the direction of a text from its first letter: a Latin name at the beginning would reverse an
 * Arabic line, as would a line of only names and numbers. In the other languages, a number after an
 * Arabic name would be drawn on its wrong side. Only for text on the screen: store and compare the
 * plain name.
 */
export function shownName(name: string, lang: Locale): string {
  if (isRtl(lang)) return name.trim() === '' ? name : `\u200f${isolate(name)}`;
  return ARABIC.test(name) ? `\u200e${isolate(name)}` : name;
}

/** Ends a name with "…" after so many letters, to leave room for the words around it. */
export function shortenName(name: string, longest: number): string {
  const start = cutLetters(name, longest);
  return start === name.trim() ? name : `${start}…`;
}

/** Lists names or other texts by users, for text on the screen. No line begins with a dot. */
export const shownInRow = (names: readonly string[], lang: Locale): string =>
  names.map((name) => shownName(name, lang)).join('\u00a0· ');

/** Like `joinNames`, for text on the screen. */
export const shownNames = (names: readonly string[], lang: Locale): string =>
  joinNames(
    names.map((name) => shownName(name, lang)),
    lang,
  );

/**
 * Returns the name of a team for text on the screen: its own, or its players' names as joined by
 * `joinNames`. An Arabic name may begin with the letter for "and", so in the other languages names
 * are split only at " & ".
 */
export const shownTeamName = (name: string, lang: Locale): string =>
  name
    .split(isRtl(lang) ? /( و| & )/ : /( & )/)
    .map((part, index) => (index % 2 === 0 ? shownName(part, lang) : part))
    .join('');
