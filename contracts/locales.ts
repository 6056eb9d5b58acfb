export const LOCALES = ['ar', 'en', 'nl', 'de', 'fr'] as const;
export type Locale = (typeof LOCALES)[number];

export const DEFAULT_LOCALE: Locale = 'ar';
export const RTL_LOCALES: ReadonlySet<Locale> = new Set<Locale>(['ar']);

export function isLocale(value: unknown): value is Locale {
  return (LOCALES as readonly unknown[]).includes(value);
}

/** The tag for dates, numbers and names that `Intl` writes: with Latin digits in every language. */
export const intlTag = (locale: Locale) => `${locale}-u-nu-latn`;

/** The occasions of a gathering; "nuvra" is a plain evening together. */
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

type Each<Places extends readonly unknown[], Value> = { readonly [Place in keyof Places]: Value };

/** A value for each language, in the order of LOCALES. */
export type LocaleRow<Value = string> = Each<typeof LOCALES, Value>;

export const byLocale = <Value>(row: LocaleRow<Value>): Record<Locale, Value> =>
  Object.fromEntries(LOCALES.map((locale, place) => [locale, row[place]])) as Record<Locale, Value>;

export const eachLocale = <Value>(make: (locale: Locale) => Value): Record<Locale, Value> =>
  Object.fromEntries(LOCALES.map((locale) => [locale, make(locale)])) as Record<Locale, Value>;
