import { intlTag, type Locale } from './locales';
import { instantToAsk, zoneToAsk } from './zones-changed';

export type Instant = string | number | Date;
type Style = Intl.DateTimeFormatOptions;

/** Enough for an online room with guests in 300 time zones, each written in three ways. */
const MOST_KEPT = 1000;
const kept = new Map<string, Intl.DateTimeFormat>();

/** Writes an instant in a language and style. Throws for an unknown time zone. */
export const formatDate = (when: Instant, lang: Locale, style: Style): string =>
  formatFor(when, lang, style).format(instantFor(when, style));

/** Does the same as `formatDate`, but returns year, hour and so on apart from each other. */
export const formatDateParts = (
  when: Instant,
  lang: Locale,
  style: Style,
): Intl.DateTimeFormatPart[] => formatFor(when, lang, style).formatToParts(instantFor(when, style));

const instantFor = (when: Instant, { timeZone }: Style): number =>
  instantToAsk(timeZone, new Date(when).getTime());

/**
 * A format with a zone is cached, because creating it takes a phone milliseconds; one without uses
 * the phone's own zone, which may change.
 */
function formatFor(when: Instant, lang: Locale, style: Style): Intl.DateTimeFormat {
  if (!style.timeZone) return new Intl.DateTimeFormat(intlTag(lang), style);
  const asked = { ...style, timeZone: zoneToAsk(style.timeZone, new Date(when).getTime()) };
  const key = JSON.stringify([lang, asked]);
  const known = kept.get(key);
  if (known) return known;
  const format = new Intl.DateTimeFormat(intlTag(lang), asked);
  if (kept.size === MOST_KEPT) kept.clear();
  kept.set(key, format);
  return format;
}
