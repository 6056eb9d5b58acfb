import { getLocales } from 'expo-localization';

/** The languages that the user set on the device, most wanted first, as tags such as "en-GB". */
export function phoneLanguages(): string[] {
  try {
    return getLocales().map((locale) => locale.languageTag);
  } catch {
    return [];
  }
}
