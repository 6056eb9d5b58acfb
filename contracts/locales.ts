export const LOCALES = ['ar', 'en', 'nl', 'de', 'fr'] as const;
export type Locale = (typeof LOCALES)[number];

export const DEFAULT_LOCALE: Locale = 'ar';
export const RTL_LOCALES: ReadonlySet<Locale> = new Set<Locale>(['ar']);

export function isLocale(value: unknown): value is Locale {
  return (LOCALES as readonly unknown[]).includes(value);
}

/** For dates, numbers and names written by the platform: Latin digits in every language. */
export const intlTag = (locale: Locale) => `${locale}-u-nu-latn`;

/** The occasions of a gathering; "nuvra" is the plain evening together. */
export const TEMPLATES = [
  'nuvra',
  'bbq',
  'birthday',
  'engagement',
  'newyear',
  'ramadan',
  'eid',
  'christmas',
  'cards',
  'match',
] as const;
export type Template = (typeof TEMPLATES)[number];

/** One value for each language; `place` is where the language stands in LOCALES. */
export function eachLocale<Value>(
  make: (locale: Locale, place: number) => Value,
): Record<Locale, Value> {
  return Object.fromEntries(
    LOCALES.map((locale, place) => [locale, make(locale, place)]),
  ) as Record<Locale, Value>;
}

type ForEach<Places extends readonly unknown[], Value> = {
  readonly [Place in keyof Places]: Value;
};

/** A text in each language, in the order of LOCALES. */
export type LocaleTexts = ForEach<typeof LOCALES, string>;

export const byLocale = (texts: LocaleTexts): Record<Locale, string> =>
  eachLocale((_, place) => texts[place]!);
