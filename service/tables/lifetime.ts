import type { Hours } from '@/service/gatherings/tables-port';

import { isPlayer, type Table } from './table';

const HOUR = 60 * 60_000;
export const DAY = 24 * HOUR;
/** So long a table may wait for its evening: nobody fills the service with tables for later years. */
const LONGEST_WAIT = 60 * DAY;
/** Evenings run late. */
const OVERTIME = 6 * HOUR;
/** Who plays so long before the evening only tries the game out. */
const AHEAD = 12 * HOUR;
/** Some guests are there before the others. */
const EARLY = HOUR;

/** A day from then on, up to the full hour: so a table that is looked at changes but once an hour. */
const dayFrom = (at: number) => Math.ceil((at + DAY) / HOUR) * HOUR;

/** How long a table waits for its players: for an evening, or for none. */
export function waitingPeriod(
  hours: Hours | null,
  now: number,
): Pick<Table, 'eveningAt' | 'expiresAt'> {
  const until = hours ? Math.min(hours.ends + OVERTIME, now + LONGEST_WAIT) : 0;
  return { eveningAt: hours && hours.begins, expiresAt: Math.max(dayFrom(now), until) };
}

/** Whether people come to the evening's tables to play there: before, they look at them from home. */
export const isEvening = ({ eveningAt }: Table, now: number): boolean =>
  eveningAt !== null && eveningAt - now <= EARLY;

function isTrial({ phase, eveningAt, begunAt, expiresAt }: Table): boolean {
  if (phase !== 'playing' || eveningAt === null) return false;
  // Older services did not note when a game began, only that it gives way.
  return begunAt === undefined ? expiresAt === eveningAt : eveningAt - begunAt > AHEAD;
}

/** A game that was tried out gives way to the evening, whoever is there. */
const setExpiry = (table: Table, expiresAt: number): Table => ({
  ...table,
  expiresAt: isTrial(table) ? Math.min(expiresAt, table.eveningAt!) : expiresAt,
});

/**
 * How much longer an unfinished game lasts than phones are told, which would keep too many seats. Who plays
 * alone may come back after the weekend, and others for a lunch that is later than the one before.
 */
export function graceOf(table: Table): number {
  if (table.phase !== 'playing' || isTrial(table)) return 0;
  const people = table.players.filter(({ id }) => isPlayer(table, id));
  return people.length > 1 || table.eveningAt !== null ? DAY / 2 : 6 * DAY;
}

export const markBegun = (table: Table, begunAt: number): Table =>
  setExpiry({ ...table, begunAt }, dayFrom(begunAt));

/** The table once somebody has been there: it lasts another day. */
export function extendLife(table: Table, now: number): Table {
  if (table.phase === 'closed') return table;
  const next = setExpiry(table, Math.max(table.expiresAt, dayFrom(now)));
  return next.expiresAt > table.expiresAt ? next : table;
}

/** The table once its evening has other hours. */
export function changeHours(table: Table, hours: Hours, now: number): Table {
  if (table.phase === 'lobby') return { ...table, ...waitingPeriod(hours, now) };
  if (table.phase === 'closed' || table.begunAt === undefined) return table;
  return setExpiry({ ...table, eveningAt: hours.begins }, dayFrom(now));
}

/** The table once there is no evening: it waits for nothing and nobody. */
export function cancelEvening(table: Table, now: number): Table {
  if (table.phase === 'closed') return table;
  return { ...table, reserved: [], eveningAt: null, expiresAt: dayFrom(now) };
}
