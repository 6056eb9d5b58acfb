import type { Table } from './table';
import type { Hours } from '../gatherings/tables';

const HOUR = 60 * 60_000;
export const DAY = 24 * HOUR;
/** So long a table may wait for its evening: nobody fills the service with tables for later years. */
const LONGEST_WAIT = 30 * DAY;
/** Evenings run late. */
const OVERTIME = 12 * HOUR;
/** Who plays so long before the evening only tries the game out. */
const AHEAD = 12 * HOUR;

/** How long a table waits for its players: for an evening, or for none. */
export function waiting(hours: Hours | null, now: number): Pick<Table, 'eveningAt' | 'expiresAt'> {
  const until = hours ? Math.min(hours.ends + OVERTIME, now + LONGEST_WAIT) : 0;
  return { eveningAt: hours && hours.begins, expiresAt: Math.max(now + DAY, until) };
}

/** A game lasts a day, and one that was tried out gives way to the evening. */
export function begun(table: Table, begunAt: number): Table {
  const { eveningAt } = table;
  const isTrial = eveningAt !== null && eveningAt - begunAt > AHEAD;
  const expiresAt = begunAt + DAY;
  return { ...table, begunAt, expiresAt: isTrial ? Math.min(expiresAt, eveningAt) : expiresAt };
}

/** The table once its evening has other hours. */
export function postponed(table: Table, hours: Hours, now: number): Table {
  const { phase, begunAt } = table;
  if (phase === 'lobby') return { ...table, ...waiting(hours, now) };
  if (phase === 'closed' || begunAt === undefined) return table;
  return begun({ ...table, eveningAt: hours.begins }, begunAt);
}
