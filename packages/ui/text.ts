import { RTL_LOCALES, type Locale } from '@/contracts/locales';
import { restoreDe } from '@/words/restore-de';

import { leftToRight } from './numbers';

/**
 * A language, or whether its lines run from right to left: many views know only that. It is the
 * app's language, not the phone's.
 */
export type Direction = Locale | boolean;

export const isRtl = (direction: Direction | undefined): boolean =>
  typeof direction === 'string' ? RTL_LOCALES.has(direction) : direction === true;

/** The alignment and direction of a text. */
export function textStyle(direction: Direction) {
  return isRtl(direction)
    ? ({ textAlign: 'right', writingDirection: 'rtl' } as const)
    : ({ textAlign: 'left', writingDirection: 'ltr' } as const);
}

/**
 * The alignment of a name, like that of other texts. The name's direction follows its own letters,
 * so that only its end can be cut off.
 */
export function nameStyle(direction: Direction) {
  return { textAlign: textStyle(direction).textAlign };
}

/** The direction of a row, along which a reader goes. */
export function lineStyle(direction?: Direction) {
  return { flexDirection: isRtl(direction) ? ('row-reverse' as const) : ('row' as const) };
}

const fitting = (minimumFontScale: number) =>
  ({
    numberOfLines: 1,
    ellipsizeMode: 'tail',
    adjustsFontSizeToFit: true,
    minimumFontScale,
  }) as const;

/**
 * For a text that has to stay on one line, such as a name: it becomes smaller, and is cut off only
 * if that is not enough.
 */
export const nameFit = fitting(0.75);
/** Like `nameFit`, for lines with less space. */
export const nameLineFit = fitting(0.6);

/**
 * Returns how far the phone's text size may enlarge a text without breaking its longest word into
 * two lines, or undefined if the text has several parts. `letters` is how many fit on a line at the
 * usual size. Android begins no new line after a hyphen.
 */
export const wordScale = (text: unknown, letters: number): number | undefined =>
  typeof text === 'string'
    ? Math.max(1, letters / Math.max(1, ...text.split(/\s/).map((word) => word.length)))
    : undefined;

/**
 * For a label in a narrow space, such as a tab: it becomes smaller before anything is cut off. A
 * single word has only one line, as it would be broken into two instead.
 */
export const labelFit = (label: string, letters = 10) => ({
  ...nameLineFit,
  numberOfLines: /\s/.test(label) ? 2 : 1,
  maxFontSizeMultiplier: wordScale(label, letters),
});

/** Keeps a name or number in one piece within a sentence of the other direction. */
export function isolate(text: string): string {
  return `\u2068${text}\u2069`;
}

/** Replaces each "{key}" in a text by its value. A key without a value stays in the text. */
export function fill(template: string, values: Record<string, string | number>): string {
  return restoreDe(
    Object.entries(values).reduce(
      (text, [key, value]) => text.split(`{${key}}`).join(isolate(String(value))),
      template,
    ),
  );
}

/**
 * Like `fill`, but without the marks around each value, for example for spoken texts. A key without
 * a value is removed.
 */
export function fillPlain(template: string, values: Record<string, string | number>): string {
  return template.replace(/\{(\w+)\}/g, (_, key: string) => String(values[key] ?? ''));
}

/** Lists words or numbers, as in "Lina, Omar". */
export const joinList = (lang: Locale, things: readonly (string | number)[]): string =>
  things.join(isRtl(lang) ? '، ' : ', ');

/** What stands between a label and its value. The French put a space before the colon. */
export const colon = (lang: Locale): string => (lang === 'fr' ? ' : ' : ': ');

/** Keeps the two numbers of a range such as 2–8 in their order within Arabic text. */
export const keepRanges = (text: string): string => text.replace(/\d+–\d+/g, leftToRight);

/**
 * French puts a space before some punctuation marks, German before "…". A non-breaking space keeps
 * the mark on the line of its word.
 */
export const keepMarks = (text: string): string =>
  text.replace(/ ([?!:;»…])/g, '\u00a0$1').replace(/« /g, '«\u00a0');
