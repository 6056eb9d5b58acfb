import type { Locale } from '@/contracts/locales';

/** The phone reads out what shows by itself; its twin does it for a browser's page. */
export function namePage(_lang: Locale, _focus: boolean): void {}
