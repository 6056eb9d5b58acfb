import { intlTag, type Locale } from '@/contracts/locales';

const day = { day: 'numeric', month: 'short' } as const;
const clock = { hour: '2-digit', minute: '2-digit' } as const;

/** The hour and minute of a stored time, in the phone's time zone. */
export const clockTime = (at: string, lang: Locale): string =>
  format(at, clock, lang) ?? at.slice(11, 16);

/** When a sheet was last changed: only the time if that was today, otherwise with the date. */
export function lastSavedTime(at: string, now: Date, lang: Locale): string {
  const isToday = new Date(at).toDateString() === now.toDateString();
  if (isToday) return clockTime(at, lang);
  return format(at, { ...day, ...clock }, lang) ?? at.slice(0, 16).replace('T', ' ');
}

export const playedDay = (at: string, lang: Locale): string =>
  format(at, day, lang) ?? at.slice(0, 10);

function format(at: string, fields: Intl.DateTimeFormatOptions, lang: Locale): string | null {
  try {
    return new Intl.DateTimeFormat(intlTag(lang), fields).format(new Date(at));
  } catch {
    return null;
  }
}
