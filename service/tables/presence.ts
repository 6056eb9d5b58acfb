import { hasLeft, isPlayer, type Table } from './table';

/** In the lobby hosts leave the app, to send the table's code to their friends. */
const SILENCE_MS = { lobby: 10 * 60_000, playing: 60_000 };

/** Phones that show a table ask for it at least every ten seconds. */
const EMPTY_MS = 30_000;

/** When somebody at a table last asked for it. */
export type SeenAt = (playerId: string) => number;

/** Whether a phone on which a table was then still shows it. */
export const isShown = (shownAt: number | undefined, now: number): boolean =>
  shownAt !== undefined && shownAt + EMPTY_MS > now;

/** When each player last asked for a table; who has not yet, since the service knows it. */
export type Heard = { seen: Map<string, number>; since: number };

/**
 * Those who ought to be there, or are about to sit down: the computer is always, and who has left is not
 * waited for.
 */
const people = (table: Table): string[] => [
  ...table.players.map(({ id }) => id).filter((id) => isPlayer(table, id) && !hasLeft(table, id)),
  ...table.late.filter(({ status }) => status === 'approved').map(({ player }) => player.id),
];

/** Whether a slow player keeps anybody waiting. */
export const hasCompany = (table: Table): boolean =>
  people(table).filter((id) => !table.absent.includes(id)).length > 1;

/**
 * From when on a table has nobody who plays there, or is about to. Whoever lets the time run out does not,
 * however often their phone asks.
 */
export function emptyFrom(table: Table, { seen }: Heard): number {
  const playing = people(table).filter((id) => !table.away.includes(id));
  return Math.max(...playing.map((id) => seen.get(id) ?? -Infinity)) + EMPTY_MS;
}

/** The same after a table stood still: that has taken everybody's time, and nobody is gone because of it. */
export function heldOn({ absent }: Table, { seen, since }: Heard, now: number): Heard {
  const held = (at: number) => Math.max(at, now - EMPTY_MS);
  const times = [...seen].map(([id, at]) => [id, absent.includes(id) ? at : held(at)] as const);
  return { seen: new Map(times), since: held(since) };
}

function leavesAt({ phase, hostId, eveningAt }: Table, id: string, seenAt: SeenAt): number {
  if (phase === 'closed') return Infinity;
  // Nobody expects the host of an evening before it begins.
  const expectedAt = phase === 'lobby' && id === hostId ? (eveningAt ?? 0) : 0;
  return Math.max(seenAt(id), expectedAt) + SILENCE_MS[phase];
}

/** Those whose phones are gone. Where nobody is left, nobody waits: then all stays as it was. */
export function absentees(table: Table, seenAt: SeenAt, now: number): string[] {
  const all = people(table);
  const absent = all.filter((id) => leavesAt(table, id, seenAt) <= now);
  return absent.length < all.length ? absent : table.absent;
}

/** When somebody who is there now will be gone, if nothing is heard of them. */
export function nextAbsence(table: Table, seenAt: SeenAt, now: number): number | null {
  const times = people(table).map((id) => leavesAt(table, id, seenAt));
  const coming = times.filter((time) => time > now && time < Infinity);
  return times.length > 1 && coming.length > 0 ? Math.min(...coming) : null;
}
