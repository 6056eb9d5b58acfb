export const DAY = 24 * 60 * 60 * 1000;
const WEEK = 7 * DAY;
/** 1970 began on a Thursday. */
const FIRST_MONDAY = 4 * DAY;

/** The Monday, 0:00 UTC, with which the week of a moment begins. */
export const weekOf = (at: number) => Math.floor((at - FIRST_MONDAY) / WEEK) * WEEK + FIRST_MONDAY;

export const nextWeek = (week: number) => week + WEEK;

const monthOf = (week: number) => new Date(week).toISOString().slice(0, 7);

const MOST_WEEKS_PAID = 10;

type Streak = { weeks: number; longest: number; multiplier: number };

/**
 * Counts the weeks in a row that had an evening. One missed week a month breaks nothing, unless the
 * count is strict, and this week is missed only once it is over.
 */
export function streakOf(evenings: number[], now: number, strict = false): Streak {
  const met = new Set(evenings.map(weekOf));
  let weeks = 0;
  let longest = 0;
  let forgiven = '';
  for (let week = Math.min(...met); week <= weekOf(now); week = nextWeek(week)) {
    if (met.has(week)) {
      weeks += 1;
      longest = Math.max(longest, weeks);
    } else if (week < weekOf(now)) {
      const month = monthOf(week);
      if (strict || forgiven === month) weeks = 0;
      forgiven = month;
    }
  }
  return { weeks, longest, multiplier: 1 + Math.min(weeks, MOST_WEEKS_PAID) / 20 };
}
