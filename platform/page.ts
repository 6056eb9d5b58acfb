import type { Locale } from '@/contracts/locales';

/**
 * A screen reader on the phone finds new screens by itself. The twin of this file helps it in a
 * browser.
 */
export function namePage(_lang: Locale, _focus: boolean): void {}

/** On a phone, all code and pictures are installed with the app. */
export function watchScripts(): void {}

export async function reloadOnceIfOutdated(): Promise<boolean> {
  return false;
}

export const prefetchPictures = (): (() => void) | undefined => undefined;

/** The page that the service now has. */
export type NewestPage = {
  /** Whether it is another one than the browser shows. */
  isOther: boolean;
  /** How it announces itself; null during development. */
  release: unknown;
};

export const loadedRelease = (): unknown => null;

export async function fetchNewestPage(_signal?: AbortSignal): Promise<NewestPage | null> {
  return null;
}
