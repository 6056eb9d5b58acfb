import { formatDate } from '@/contracts/date-format';
import type { Locale } from '@/contracts/locales';

/** Returns the day and time of an invitation, if possible in the gathering's time zone. */
export function posterTime(startsAt: string, timezone: string | undefined, lang: Locale): string {
  const written = (timeZone?: string) =>
    formatDate(startsAt, lang, {
      weekday: 'short',
      day: 'numeric',
      month: 'short',
      hour: '2-digit',
      minute: '2-digit',
      hourCycle: 'h23',
      timeZone,
    });
  for (const zone of [timezone || undefined, undefined]) {
    try {
      return written(zone);
    } catch {
      // Not every phone knows every time zone.
    }
  }
  return startsAt.slice(0, 16).replace('T', ' ');
}

/** Returns the date of a past evening, or an empty text if the phone cannot format it. */
export function posterDate(startsAt: string, timezone: string | undefined, lang: Locale): string {
  try {
    return formatDate(startsAt, lang, {
      weekday: 'long',
      day: 'numeric',
      month: 'long',
      year: 'numeric',
      timeZone: timezone,
    });
  } catch {
    return '';
  }
}
