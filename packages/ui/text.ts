import { RTL_LOCALES, type Locale } from '@/contracts/locales';

export function isRtl(lang: Locale | undefined): boolean {
  return lang !== undefined && RTL_LOCALES.has(lang);
}

/** Alignment and direction of a text: they follow the app's language, never the phone's. */
export function textStyle(lang: Locale) {
  return isRtl(lang)
    ? ({ textAlign: 'right', writingDirection: 'rtl' } as const)
    : ({ textAlign: 'left', writingDirection: 'ltr' } as const);
}

/** For a name: its side follows the app's language, its direction its own letters. */
export function nameStyle(lang: Locale) {
  return { textAlign: textStyle(lang).textAlign };
}

/** Direction of a row of things that stand side by side. */
export function lineStyle(lang?: Locale) {
  return { flexDirection: isRtl(lang) ? ('row-reverse' as const) : ('row' as const) };
}

const fitting = (minimumFontScale: number) =>
  ({
    numberOfLines: 1,
    ellipsizeMode: 'tail',
    adjustsFontSizeToFit: true,
    minimumFontScale,
  }) as const;

/** For a text that shows a name: it stays on one line, shrinks to fit and is cut only then. */
export const nameFit = fitting(0.75);
/** The same where the line is tighter. */
export const nameLineFit = fitting(0.6);

/** Keeps a name or number in one piece inside a sentence that runs the other way. */
export function isolate(text: string): string {
  return `\u2068${text}\u2069`;
}

/** Puts `values` in the places of a text written as "{key}"; a place without a value stays. */
export function fill(template: string, values: Record<string, string | number>): string {
  return Object.entries(values).reduce(
    (text, [key, value]) => text.split(`{${key}}`).join(isolate(String(value))),
    template,
  );
}

/** As `fill`, for texts of one direction: the values stand as they are. */
export function fillPlain(template: string, values: Record<string, string | number>): string {
  return template.replace(/\{(\w+)\}/g, (_, key: string) => String(values[key] ?? ''));
}

/** Things named one after the other: "Lina, Omar". */
export const joinList = (lang: Locale, things: readonly (string | number)[]): string =>
  things.join(isRtl(lang) ? '، ' : ', ');

/** Keeps ranges such as 2–8 from turning round in a text that runs from right to left. */
export const keepRanges = (text: string): string =>
  text.replace(/\d+–\d+/g, (range) => `\u2066${range}\u2069`);

/** French sets a space at these marks, German before "…": none may be parted from its word. */
export const keepMarks = (text: string): string =>
  text.replace(/ ([?!:;»…])/g, '\u00a0$1').replace(/« /g, '«\u00a0');
