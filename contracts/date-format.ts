import { intlTag, type Locale } from './locales';
import { zoneToAsk } from './zones-changed';

const MOST_KEPT = 200;
const kept = new Map<string, Intl.DateTimeFormat>();

/**
 * How a date is written. A phone takes milliseconds to work that out, so it is kept for each zone;
 * without one it is the phone's own, which may change. Fails for an unknown zone.
 */
export function dateFormat(lang: Locale, style: Intl.DateTimeFormatOptions): Intl.DateTimeFormat {
  const { timeZone } = style;
  if (!timeZone) return new Intl.DateTimeFormat(intlTag(lang), style);
  const key = JSON.stringify([lang, style]);
  const format =
    kept.get(key) ??
    new Intl.DateTimeFormat(intlTag(lang), { ...style, timeZone: zoneToAsk(timeZone) });
  if (kept.size === MOST_KEPT) kept.clear();
  kept.set(key, format);
  return format;
}
