import { formatDate, type Instant } from './date-format';
import type { Locale } from './locales';

export function isValidTimeZone(name: string): boolean {
  try {
    new Intl.DateTimeFormat('en', { timeZone: name });
    return true;
  } catch {
    return false;
  }
}

/** Returns the time zone that a device reports, or null if it is missing or not valid. */
export function cleanTimeZone(name: string | null | undefined): string | null {
  return name && name.length <= 64 && isValidTimeZone(name) ? name : null;
}

// With `hour12: false` instead, some languages write midnight as 24:00.
const CLOCK = { hour: '2-digit', minute: '2-digit', hourCycle: 'h23' } as const;
const DAY = { weekday: 'long', day: 'numeric', month: 'long' } as const;

/** Writes an instant as the local time of a zone, by default the device's own. */
export function wallClock(
  when: Instant,
  lang: Locale,
  timeZone?: string | null,
  withDate = true,
): string {
  const instant = new Date(when);
  for (const zone of [timeZone ?? undefined, 'UTC']) {
    try {
      const parts = { ...(withDate && DAY), ...CLOCK, timeZone: zone };
      return formatDate(instant, lang, parts);
    } catch {
      // This device does not know the zone. UTC, which is tried next, is known everywhere.
    }
  }
  return instant.toISOString().slice(11, 16);
}

/**
 * Returns the day and time that clocks in a zone show at an instant, or the zone's name if this
 * device does not know the zone.
 */
export function clockIn(timeZone: string, when: Instant): string {
  try {
    return formatDate(when, 'en', { day: 'numeric', ...CLOCK, timeZone });
  } catch {
    return timeZone;
  }
}

/** Whether clocks in both zones show the same day and time at that instant. */
export const sameClock = (zoneA: string, zoneB: string, when: Instant): boolean =>
  clockIn(zoneA, when) === clockIn(zoneB, when);
