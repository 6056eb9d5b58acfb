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
 * Formats are cached, because creating one takes a phone milliseconds. One without a zone uses the
 * phone's own, which changes when the phone travels, so it is only used for a second.
 */
function formatFor(when: Instant, lang: Locale, style: Style): Intl.DateTimeFormat {
  const { timeZone: zone } = style;
  const timeZone = zone && zoneToAsk(zone, new Date(when).getTime());
  const asked = { ...style, timeZone };
  const key = JSON.stringify([lang, asked, timeZone ? null : Math.floor(Date.now() / 1000)]);
  const known = kept.get(key);
  if (known) return known;
  const format = new Intl.DateTimeFormat(intlTag(lang), asked);
  if (kept.size === MOST_KEPT) kept.clear();
  kept.set(key, format);
  return format;
}
