import { isLocale, type Locale } from '@/contracts/locales';

/** Used when neither the user nor the device has asked for a language that the app knows. */
export const FALLBACK_LOCALE: Locale = 'ar';

/**
 * Returns the language of a tag such as "en-GB" or "yue_HK", without its region; null if the tag is
 * invalid.
 */
export function languageOf(tag: unknown): string | null {
  if (typeof tag !== 'string') return null;
  const [language] = tag.trim().split(/[-_]/);
  return /^[a-z]{2,3}$/i.test(language) ? language.toLowerCase() : null;
}

export function deviceLocale(tags: readonly string[] | undefined): Locale | null {
  return (tags ?? []).map(languageOf).find(isLocale) ?? null;
}

export function startLocale(stored: unknown, tags: readonly string[] | undefined): Locale {
  return isLocale(stored) ? stored : (deviceLocale(tags) ?? FALLBACK_LOCALE);
}
