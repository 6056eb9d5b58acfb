import type { Hours } from '@/service/gatherings/tables-port';

import { isPerson, type Table } from './table';

const HOUR = 60 * 60_000;
export const DAY = 24 * HOUR;
/**
 * How long a table may wait for its evening at most, so that the service does not fill with tables
 * for later years.
 */
const LONGEST_WAIT = 60 * DAY;
/** How long tables wait after the planned end of an evening, because evenings run late. */
const OVERTIME = 6 * HOUR;
/** A game that begins longer than this before the evening only counts as tried out. */
const TRIAL_AHEAD = 12 * HOUR;
/**
 * How long before its planned beginning an evening counts as begun, because some guests come early.
 */
const EARLY = HOUR;

/**
 * Returns the time one day later, rounded up to the full hour. So phones that keep reading a table
 * extend its life only once an hour.
 */
const dayFrom = (at: number) => Math.ceil((at + DAY) / HOUR) * HOUR;

/**
 * Returns how long a table waits for its game to begin: at least a day and, if it belongs to an
 * evening, until that is over, but then no longer than `LONGEST_WAIT`.
 */
export function waitingPeriod(
  hours: Hours | null,
  now: number,
): Pick<Table, 'eveningAt' | 'expiresAt'> {
  const until = hours ? Math.min(hours.ends + OVERTIME, now + LONGEST_WAIT) : 0;
  return { eveningAt: hours && hours.begins, expiresAt: Math.max(dayFrom(now), until) };
}

/**
 * Whether people come to the evening's tables to play. Earlier, they only look at them from home.
 */
export const isEvening = ({ eveningAt }: Table, now: number): boolean =>
  eveningAt !== null && eveningAt - now <= EARLY;

function isTrial({ phase, eveningAt, begunAt, expiresAt }: Table): boolean {
  if (phase !== 'playing' || eveningAt === null) return false;
  // Older services did not note when a game began, but let a game that was tried out expire when
  // the evening begins.
  return begunAt === undefined ? expiresAt === eveningAt : eveningAt - begunAt > TRIAL_AHEAD;
}

/**
 * Sets when the table expires. A game that was only tried out ends at the latest when the evening
 * begins, even if people are playing.
 */
const setExpiry = (table: Table, expiresAt: number): Table => ({
  ...table,
  expiresAt: isTrial(table) ? Math.min(expiresAt, table.eveningAt!) : expiresAt,
});

/**
 * How long an unfinished game is kept after `expiresAt`: a group may go on a little later the next
 * day, a person who plays alone after a weekend. Phones are not told, or they would keep too many
 * seats. The privacy page says within how many days all tables are deleted.
 */
export function graceOf(table: Table): number {
  if (table.phase !== 'playing' || isTrial(table)) return 0;
  const people = table.players.filter(({ id }) => isPerson(table, id));
  return people.length > 1 || table.eveningAt !== null ? DAY / 2 : 6 * DAY;
}

export const markBegun = (table: Table, begunAt: number): Table =>
  setExpiry({ ...table, begunAt }, dayFrom(begunAt));

/** Extends the table's life if necessary, because a player has been there. */
export function extendLife(table: Table, now: number): Table {
  if (table.phase === 'closed') return table;
  const next = setExpiry(table, Math.max(table.expiresAt, dayFrom(now)));
  return next.expiresAt > table.expiresAt ? next : table;
}

/** Adapts the table to the new hours of its evening. */
export function changeHours(table: Table, hours: Hours, now: number): Table {
  if (table.phase === 'lobby') return { ...table, ...waitingPeriod(hours, now) };
  if (table.phase === 'closed' || table.begunAt === undefined) return table;
  return setExpiry({ ...table, eveningAt: hours.begins }, dayFrom(now));
}

/**
 * Adapts the table to an evening that was called off: it reserves no chairs, and lasts one more
 * day.
 */
export function cancelEvening(table: Table, now: number): Table {
  if (table.phase === 'closed') return table;
  return { ...table, reserved: [], eveningAt: null, expiresAt: dayFrom(now) };
}
