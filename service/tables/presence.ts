import { isCardGame } from '@/contracts/table/games';

import type { AnyGame } from './game';
import { hasLeft, isPerson, type Table } from './table';

/**
 * How long a phone may be silent before its player is absent. In the lobby, hosts leave the app to
 * send the table's code to their friends.
 */
const SILENCE_MS = { lobby: 10 * 60_000, playing: 60_000 };

/** How long players have to come back after a break, before the game goes on without them. */
export const TIME_TO_RETURN_MS = SILENCE_MS.playing;

/**
 * How long all players of a running game may be away before newcomers are offered no chair any
 * more, because no player is left who could let them in. After a match of colour cards, it is the
 * shorter time below.
 */
export const LONGEST_BREAK_MS = 60 * 60_000;
const LONGEST_BREAK_AFTER_MATCH_MS = 10 * 60_000;

/** How often phones that show a table ask for it at least, until it is over. */
const READ_MS = 10_000;

/**
 * How long after its last request a phone counts as showing the table. Until the table is over,
 * phones that show it ask for it at least every ten seconds.
 */
const SHOWN_MS = 30_000;

/** Whether a phone that showed a table at `shownAt` still shows it. */
export const isShown = (shownAt: number, now: number): boolean => shownAt + SHOWN_MS > now;

/**
 * A game without clocks waits two minutes for players whose phones no longer show it, then goes on
 * without them. If it still stands still a minute later, the players have a break: the game passes
 * over no further player until one of them touches a phone. Then the two minutes begin anew. They
 * also do after a pause in which no phone showed the game, if everybody had been there before it. Any
 * other pause does not count.
 */
const PATIENCE_MS = 2 * 60_000;

/**
 * How long a phone that shows the table must lie untouched until it counts as silent. If this were
 * shorter, players who have a break would be passed over just before it begins.
 */
export const UNTOUCHED_MS = PATIENCE_MS + 2 * READ_MS;

export type LastSeen = {
  /** When each player's phone last asked for the table. */
  seen: Map<string, number>;
  /**
   * Since when the players wait for those who have gone: since the last move, since the service
   * loaded the table, or since a player first touched a phone after a break. Moved later by the time
   * in which no phone showed the game.
   */
  waitingSince: number;
  /** When a player last touched a phone; 0 if that is not known yet. */
  touchedAt: number;
};

/** Whether the game stands still until a player reacts. Card tables have clocks. */
export const waitsForPlayers = ({ phase, game }: Table): boolean =>
  phase === 'playing' && !isCardGame(game);

/**
 * Whether the players have a break. It begins late enough for the game to go on without those who
 * have left within the two minutes: a phone must be silent for a minute until its player is absent.
 */
export const isBreak = (
  table: Table,
  { waitingSince, touchedAt }: LastSeen,
  now: number,
): boolean =>
  waitsForPlayers(table) &&
  Math.max(waitingSince + PATIENCE_MS, touchedAt) + SILENCE_MS.playing <= now;

/**
 * Leaves out the time since a phone last showed the game: no player has been waiting since then. If
 * everybody was there before, they have had a break together, and get the whole two minutes again.
 */
export function leaveOutPause(table: Table, lastSeen: LastSeen, now: number): void {
  const { seen, waitingSince } = lastSeen;
  const isMissing = (id: string) =>
    !table.absent.includes(id) && (seen.get(id) ?? 0) < waitingSince;
  const pause = now - Math.max(waitingSince, ...seen.values());
  lastSeen.waitingSince = expectedIds(table).some(isMissing) ? waitingSince + pause : now;
  for (const [id, at] of seen) seen.set(id, at + pause);
}

/**
 * Whether a player's phone has shown a game at another table of the evening since it last showed
 * this one: "still" while they play there, true once that game is over for them.
 */
export type PlaysElsewhere = boolean | 'still';

/** What is known of the players at a table besides its record. */
export type Presence = LastSeen & { playElsewhere: Record<string, PlaysElsewhere> };

/**
 * Returns the people whom the table expects: players who have not left, and latecomers whom the
 * host has let in.
 */
const expectedIds = (table: Table): string[] => [
  ...table.players.map(({ id }) => id).filter((id) => isPerson(table, id) && !hasLeft(table, id)),
  ...table.late.filter(({ status }) => status === 'approved').map(({ player }) => player.id),
];

/** Whether more than one person is there, so that a slow player keeps another one waiting. */
export const hasCompany = (table: Table): boolean =>
  expectedIds(table).filter((id) => !table.absent.includes(id)).length > 1;

/**
 * Whether a game stands still because no person is playing. Players who are `away` or `idle` don't
 * count, even if their phones still show the table.
 */
export function hasNoActivePlayer(
  table: Table,
  game: AnyGame,
  { seen }: Pick<LastSeen, 'seen'>,
  now: number,
): boolean {
  if (table.phase !== 'playing' || !(game.turn ?? game.setAttendance)) return false;
  const { away, idle } = table;
  const playing = expectedIds(table).filter((id) => !away.includes(id) && !idle.includes(id));
  return !playing.some((id) => isShown(seen.get(id) ?? -Infinity, now));
}

/**
 * Whether the players have been gone for so long that they will hardly go on with their game. What
 * phones did before the service started at `startedAt` is not known.
 */
export function isAbandoned(
  { players }: Table,
  isMatchOver: boolean,
  { seen, startedAt }: Pick<LastSeen, 'seen'> & { startedAt: number },
  now: number,
): boolean {
  const lastLook = Math.max(startedAt, ...players.map(({ id }) => seen.get(id) ?? 0));
  return lastLook + (isMatchOver ? LONGEST_BREAK_AFTER_MATCH_MS : LONGEST_BREAK_MS) <= now;
}

function absentAt(
  table: Table,
  id: string,
  { seen, waitingSince, playElsewhere }: Presence,
): number {
  const { phase, hostId, eveningAt, absent } = table;
  if (phase === 'closed') return Infinity;
  if (phase === 'playing') {
    const silentAt = (seen.get(id) ?? 0) + SILENCE_MS.playing;
    // The end of a break brings no absent player back.
    if (absent.includes(id)) return silentAt;
    const patience = waitsForPlayers(table) ? PATIENCE_MS : SILENCE_MS.playing;
    return Math.max(silentAt, waitingSince + patience);
  }
  const seenAt = seen.get(id) ?? waitingSince;
  if (playElsewhere[id]) return seenAt + SILENCE_MS.playing;
  if (id !== hostId) return seenAt + SILENCE_MS.lobby;
  // The host of an evening's table is not expected before the evening begins.
  return Math.max(seenAt, eveningAt ?? 0) + SILENCE_MS.lobby;
}

/**
 * Returns the players whose phones are silent. The list stays as it was during a break, and if all
 * phones are silent, because there is no player who waits for the others.
 */
export function absentees(table: Table, presence: Presence, now: number): string[] {
  if (isBreak(table, presence, now)) return table.absent;
  const all = expectedIds(table);
  const silentAt = (time: number) => all.filter((id) => absentAt(table, id, presence) <= time);
  const isAbsent = (id: string) => table.absent.includes(id);
  // Phones ask at different moments. If players who have gone together did not become absent
  // together, the others would wait for each of them in turn.
  const silent = silentAt(now + READ_MS);
  const absent = silentAt(now).every(isAbsent) ? silent.filter(isAbsent) : silent;
  return absent.length < all.length ? absent : table.absent;
}

/** Returns when the next player will be absent if their phone stays silent, or null. */
export function nextAbsence(table: Table, presence: Presence, now: number): number | null {
  const times = expectedIds(table).map((id) => absentAt(table, id, presence));
  const coming = times.filter((time) => time > now && time < Infinity);
  return times.length > 1 && coming.length > 0 ? Math.min(...coming) : null;
}
