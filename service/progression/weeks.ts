export const DAY = 24 * 60 * 60 * 1000;
const WEEK = 7 * DAY;
/** Times are counted from 1 January 1970, which was a Thursday. */
const FIRST_MONDAY = 4 * DAY;

/** Returns when the week of a given time began: on Monday at 0:00 UTC. */
export const weekOf = (at: number) => Math.floor((at - FIRST_MONDAY) / WEEK) * WEEK + FIRST_MONDAY;

export const nextWeek = (week: number) => week + WEEK;

const monthOf = (week: number) => new Date(week).toISOString().slice(0, 7);

const MOST_WEEKS_PAID = 10;

type Streak = { weeks: number; longest: number; multiplier: number };

/**
 * Counts the weeks in a row that had an evening. One missed week a month is forgiven, unless the
 * count is `strict`. The present week counts as missed only once it is over.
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
