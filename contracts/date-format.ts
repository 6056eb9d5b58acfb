import { intlTag, type Locale } from './locales';
import { zoneToAsk } from './zones-changed';

/** Enough for an online room with guests in 300 time zones, each written in three ways. */
const MOST_KEPT = 1000;
const kept = new Map<string, Intl.DateTimeFormat>();

/**
 * Returns the format for dates in a language and style, or throws for an unknown time zone. A
 * format with a zone is cached, because creating it takes a phone milliseconds; one without uses
 * the phone's own zone, which may change.
 */
export function dateFormat(lang: Locale, style: Intl.DateTimeFormatOptions): Intl.DateTimeFormat {
  const { timeZone } = style;
  if (!timeZone) return new Intl.DateTimeFormat(intlTag(lang), style);
  const key = JSON.stringify([lang, style]);
  const known = kept.get(key);
  if (known) return known;
  const format = new Intl.DateTimeFormat(intlTag(lang), {
    ...style,
    timeZone: zoneToAsk(timeZone),
  });
  if (kept.size === MOST_KEPT) kept.clear();
  kept.set(key, format);
  return format;
}
