import { getLocales } from 'expo-localization';

/**
 * Returns the languages that the user has set on the device, as tags such as "en-GB", the preferred
 * one first.
 */
export function phoneLanguages(): string[] {
  try {
    return getLocales().map((locale) => locale.languageTag);
  } catch {
    return [];
  }
}
