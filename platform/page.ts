import type { Locale } from '@/contracts/locales';

/** The phone reads out what shows by itself; its twin does it for a browser's page. */
export function namePage(_lang: Locale, _focus: boolean): void {}

/** A phone has all of the app's code and pictures on board. */
export function watchScripts(): void {}

export async function reloadIfOutdated(): Promise<boolean> {
  return false;
}

export async function reloadOnceIfOutdated(): Promise<boolean> {
  return false;
}

export async function fetchPictures(): Promise<void> {}
