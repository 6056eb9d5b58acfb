import { formatDateParts, type Instant } from '@/contracts/date-format';
import { EVENING_MS } from '@/contracts/gathering';

const HOUR_MS = 3_600_000;
const DAY_MS = 24 * HOUR_MS;
/** Closer than this, a countdown usually gives the hours and not the day. */
const SOON_MS = 6 * HOUR_MS;
const DAWN = 5;

const FALLBACK_ZONE = 'Asia/Amman';

export function deviceZone(): string {
  try {
    return new Intl.DateTimeFormat().resolvedOptions().timeZone || FALLBACK_ZONE;
  } catch {
    return FALLBACK_ZONE;
  }
}

type WallTime = [
  year: number,
  month: number,
  day: number,
  hour: number,
  minute: number,
  second: number,
];

/**
 * What clock and calendar show in a zone; the month counts from 0. Fails for an unknown zone. A
 * missing one is that in which the phone is now: on phones, a `Date` goes on showing the time of the
 * place where the app was started.
 */
function wallTimeIn(timeZone: string | undefined, when: Instant): WallTime {
  const written = formatDateParts(when, 'en', {
    year: 'numeric',
    month: 'numeric',
    day: 'numeric',
    hour: 'numeric',
    minute: 'numeric',
    second: 'numeric',
    hourCycle: 'h23',
    timeZone,
  });
  const part = (type: string) => Number(written.find((found) => found.type === type)?.value);
  // Some engines write midnight as 24.
  const hour = part('hour') % 24;
  return [part('year'), part('month') - 1, part('day'), hour, part('minute'), part('second')];
}

function offset(timeZone: string | undefined, when: number): number {
  return Date.UTC(...wallTimeIn(timeZone, when)) - Math.floor(when / 1000) * 1000;
}

/**
 * Returns the instant at which clocks in `to` show what clocks in `from` show at `when`. A missing
 * zone is that in which the phone is now.
 */
function moveClock(when: string, { from, to }: { from?: string; to?: string }): string {
  if (Number.isNaN(Date.parse(when))) return when;
  try {
    const asUtc = Date.UTC(...wallTimeIn(from, when));
    // Close to a clock change, the first offset may be wrong. It is read again at the guessed
    // instant.
    const guess = asUtc - offset(to, asUtc);
    return new Date(asUtc - offset(to, guess)).toISOString();
  } catch {
    return when;
  }
}

let formZone: string | undefined;
/**
 * Returns the zone by which forms hold the time that was picked: the phone's own. If the phone
 * travels while a form is open, it stays the former one, or that time would change.
 */
const zoneOfForms = (): string => (formZone ??= deviceZone());

/** Returns a time as forms hold it, for one that was picked in a dialog of the phone. */
export const fromPicker = (picked: string): string => moveClock(picked, { to: zoneOfForms() });

/** Undoes `fromPicker`, for the phone's dialogs. */
export const toPicker = (held: string): string => moveClock(held, { from: zoneOfForms() });

/**
 * Returns the instant at which clocks in `timeZone` show what a form shows for `held`: a time that
 * was picked on the phone means that time of day where the gathering is.
 */
export const inZone = (held: string, timeZone: string): string =>
  moveClock(held, { from: zoneOfForms(), to: timeZone });

/** Undoes `inZone`: returns the gathering's local time as forms hold it. */
export const fromZone = (instant: string, timeZone: string): string =>
  moveClock(instant, { from: timeZone, to: zoneOfForms() });

/**
 * Whether a gathering's day has come by the phone's calendar, and the gathering is not over. One
 * that begins before dawn belongs to the day before. Also true if the start cannot be read.
 */
export function isEveningToday(startsAt: string, now: number): boolean {
  const start = Date.parse(startsAt);
  if (Number.isNaN(start)) return true;
  // Only for a gathering that is near does the phone have to ask its calendar, which takes longer.
  if (start + EVENING_MS <= now || start > now + 2 * DAY_MS) return false;
  return eveningOf(dayIn(undefined, start)) <= dayIn(undefined, now).day;
}

export type PartOfDay = 'morning' | 'afternoon' | 'evening';

export type Countdown =
  | { kind: 'past' | 'running' }
  | { kind: 'hours' | 'days'; value: number }
  | { kind: 'soon' | 'today' | 'tomorrow'; part: PartOfDay };

/** How far off a gathering is, as people say it; null when its times cannot be read. */
export function countdown(
  startsAt: string,
  endsAt: string,
  now: number,
  timeZone?: string,
): Countdown | null {
  const [start, end] = [Date.parse(startsAt), Date.parse(endsAt)];
  if (Number.isNaN(start) || Number.isNaN(end)) return null;
  if (end <= now) return { kind: 'past' };
  if (start <= now) return { kind: 'running' };

  const ahead = start - now;
  const begin = dayIn(timeZone, start);
  const isNight = begin.hour < DAWN;
  const part = partAt(begin.hour);
  // In the last hour, guests who are about to leave see the time at which it starts, as in
  // "Tonight · 20:00".
  if (ahead < HOUR_MS) return { kind: 'soon', part };
  if (ahead < SOON_MS) return { kind: 'hours', value: Math.round(ahead / HOUR_MS) };

  const today = dayIn(timeZone, now);
  const days = isNight ? eveningOf(begin) - eveningOf(today) : begin.day - today.day;
  if (days > 1) return { kind: 'days', value: days };
  return { kind: days === 1 ? 'tomorrow' : 'today', part };
}

/** Whether a gathering begins in the evening or at night, not at noon like a lunch. */
export const beginsInEvening = (startsAt: string, timeZone: string): boolean =>
  partAt(dayIn(timeZone, Date.parse(startsAt)).hour) === 'evening';

function partAt(hour: number): PartOfDay {
  if (hour < DAWN || hour >= 17) return 'evening';
  return hour < 12 ? 'morning' : 'afternoon';
}

/** Days are numbered, so that two of them can be subtracted. */
type DayHour = { day: number; hour: number };

/** Returns the day whose evening it still is: until dawn, that of the day before. */
const eveningOf = ({ day, hour }: DayHour) => (hour < DAWN ? day - 1 : day);

function dayIn(timeZone: string | undefined, when: number): DayHour {
  const [year, month, date, hour] = calendar(timeZone, when);
  return { day: Date.UTC(year, month, date) / DAY_MS, hour };
}

function calendar(timeZone: string | undefined, when: number): WallTime {
  try {
    return wallTimeIn(timeZone, when);
  } catch {
    // The phone does not know the zone; its own calendar is close enough.
    return wallTimeIn(undefined, when);
  }
}
