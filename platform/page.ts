import type { Locale } from '@/contracts/locales';

/**
 * A screen reader on the phone finds new screens by itself. The twin of this file helps it in a
 * browser.
 */
export function namePage(_lang: Locale, _focus: boolean): void {}

/** On a phone, all code and pictures are installed with the app. */
export function watchScripts(): void {}

export async function reloadIfOutdated(): Promise<boolean> {
  return false;
}

export async function reloadOnceIfOutdated(): Promise<boolean> {
  return false;
}

export function fetchPictures(): void {}
