import type { Table } from './table';
import type { Hours } from '../gatherings/tables';

const HOUR = 60 * 60_000;
export const DAY = 24 * HOUR;
/** So long a table may wait for its evening: nobody fills the service with tables for later years. */
const LONGEST_WAIT = 60 * DAY;
/** Evenings run late. */
const OVERTIME = 6 * HOUR;
/** Who plays so long before the evening only tries the game out. */
const AHEAD = 12 * HOUR;

/** A day from then on, up to the full hour: so a table that is looked at changes but once an hour. */
const dayFrom = (at: number) => Math.ceil((at + DAY) / HOUR) * HOUR;

/** How long a table waits for its players: for an evening, or for none. */
export function waiting(hours: Hours | null, now: number): Pick<Table, 'eveningAt' | 'expiresAt'> {
  const until = hours ? Math.min(hours.ends + OVERTIME, now + LONGEST_WAIT) : 0;
  return { eveningAt: hours && hours.begins, expiresAt: Math.max(dayFrom(now), until) };
}

/** A game that was tried out gives way to the evening, whoever is there. */
function lasting(table: Table, expiresAt: number): Table {
  const { phase, eveningAt, begunAt } = table;
  // Older services did not note when a game began, only that it gives way.
  const isAhead =
    begunAt === undefined ? table.expiresAt === eveningAt : eveningAt! - begunAt > AHEAD;
  const isTrial = phase === 'playing' && eveningAt !== null && isAhead;
  return { ...table, expiresAt: isTrial ? Math.min(expiresAt, eveningAt) : expiresAt };
}

export const begun = (table: Table, begunAt: number): Table =>
  lasting({ ...table, begunAt }, dayFrom(begunAt));

/** Nothing brings back a game that has ended. */
const hasEnded = ({ phase, expiresAt }: Table, now: number): boolean =>
  phase === 'closed' || (phase === 'playing' && expiresAt <= now);

/** The table once somebody has been there: it lasts another day. */
export function visited(table: Table, now: number): Table {
  if (hasEnded(table, now)) return table;
  const next = lasting(table, Math.max(table.expiresAt, dayFrom(now)));
  return next.expiresAt > table.expiresAt ? next : table;
}

/** The table once its evening has other hours. */
export function postponed(table: Table, hours: Hours, now: number): Table {
  if (table.phase === 'lobby') return { ...table, ...waiting(hours, now) };
  if (hasEnded(table, now) || table.begunAt === undefined) return table;
  return lasting({ ...table, eveningAt: hours.begins }, dayFrom(now));
}

/** The table once there is no evening: it waits for nothing and nobody. */
export function calledOff(table: Table, now: number): Table {
  if (hasEnded(table, now)) return table;
  return { ...table, reserved: [], eveningAt: null, expiresAt: dayFrom(now) };
}
