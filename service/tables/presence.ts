import type { AnyGame } from './game';
import { hasLeft, isPlayer, type Table } from './table';

/** In the lobby hosts leave the app, to send the table's code to their friends. */
const SILENCE_MS = { lobby: 10 * 60_000, playing: 60_000 };

/** After a break, everybody has so long to come back before anything goes on without them. */
export const BACK_MS = SILENCE_MS.playing;

/** Phones that show a table ask for it at least every ten seconds. */
const EMPTY_MS = 30_000;

/** Whether a phone on which a table was then still shows it. */
export const isShown = (shownAt: number, now: number): boolean => shownAt + EMPTY_MS > now;

/** When each player last asked for a table; who has not yet, since the service knows it. */
export type LastSeen = { seen: Map<string, number>; since: number };

/**
 * Whether a player's phone has shown a game at another table of the evening since it was last here. That game
 * may be over, or they `still` play.
 */
export type PlaysElsewhere = boolean | 'still';

/** What is known of those at a table besides its record. */
export type Presence = LastSeen & { playsElsewhere: (playerId: string) => PlaysElsewhere };

/**
 * Those who ought to be there, or are about to sit down: the computer is always, and who has left is not
 * waited for.
 */
const expectedIds = (table: Table): string[] => [
  ...table.players.map(({ id }) => id).filter((id) => isPlayer(table, id) && !hasLeft(table, id)),
  ...table.late.filter(({ status }) => status === 'approved').map(({ player }) => player.id),
];

/** Whether a slow player keeps anybody waiting. */
export const hasCompany = (table: Table): boolean =>
  expectedIds(table).filter((id) => !table.absent.includes(id)).length > 1;

/**
 * Whether a game waits because nobody plays there, or is about to: then its clocks stand. Whoever lets the
 * time run out does not play, however often their phone asks.
 */
export function isDeserted(table: Table, game: AnyGame, { seen }: LastSeen, now: number): boolean {
  if (table.phase !== 'playing' || !(game.turn ?? game.setAttendance)) return false;
  const { away, idle = [] } = table;
  const playing = expectedIds(table).filter((id) => !away.includes(id) && !idle.includes(id));
  return !playing.some((id) => isShown(seen.get(id) ?? -Infinity, now));
}

/** The same once a break is over: nobody is gone because of it, nor back. */
export function ignoreBreak({ absent }: Table, { seen }: LastSeen, now: number): LastSeen {
  const heldAt = (id: string) => (absent.includes(id) ? (seen.get(id) ?? 0) : now);
  const times = [...seen.keys(), ...absent].map((id) => [id, heldAt(id)] as const);
  return { seen: new Map(times), since: now };
}

function absentAt({ phase, hostId, eveningAt }: Table, id: string, presence: Presence): number {
  if (phase === 'closed') return Infinity;
  const seenAt = presence.seen.get(id) ?? presence.since;
  if (phase === 'playing' || presence.playsElsewhere(id)) return seenAt + SILENCE_MS.playing;
  if (id !== hostId) return seenAt + SILENCE_MS.lobby;
  // Nobody expects the host of an evening before it begins.
  return Math.max(seenAt, eveningAt ?? 0) + SILENCE_MS.lobby;
}

/** Those whose phones are gone. Where nobody is left, nobody waits: then all stays as it was. */
export function absentees(table: Table, presence: Presence, now: number): string[] {
  const all = expectedIds(table);
  const absent = all.filter((id) => absentAt(table, id, presence) <= now);
  return absent.length < all.length ? absent : table.absent;
}

/** When somebody who is there now will be gone, if nothing is heard of them. */
export function nextAbsence(table: Table, presence: Presence, now: number): number | null {
  const times = expectedIds(table).map((id) => absentAt(table, id, presence));
  const coming = times.filter((time) => time > now && time < Infinity);
  return times.length > 1 && coming.length > 0 ? Math.min(...coming) : null;
}
