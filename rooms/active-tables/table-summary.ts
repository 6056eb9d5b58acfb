import { z } from 'zod';

import { ROOM_GAMES } from '@/contracts/table/games';
import { roomCode } from '@/contracts/table/identity';
import type { RoomView } from '@/contracts/table/view';
import { isEveningToday } from '@/gatherings/rules/time';
import { gameIsOver, isScored, tableIsOver } from '@/rooms/ending/is-over';
import { lateRequest } from '@/rooms/lobby/late';
import { myTurnIn } from '@/rooms/room-view/my-turn';

const KEEP = 6;
const ACTIVE_FOR_MS = 24 * 60 * 60_000;
/** A turn seen longer ago than this may well be over. */
export const TURN_FRESH_MS = 20_000;

const storedTable = z.object({
  code: roomCode,
  game: z.enum(ROOM_GAMES),
  phase: z.string(),
  myTurn: z.boolean(),
  /** Whether the player still sits at the table with this device, and has not tapped "Leave". */
  seated: z.boolean(),
  /**
   * Whether the player has asked for a chair and does not have it yet. Missing in lists that older
   * versions have stored.
   */
  awaitsChair: z.boolean().optional(),
  /** About when the table was last seen. The list is sorted by this time. */
  at: z.number(),
  /** The account with which the table was seen; null if the player was not signed in. */
  scope: z.string().nullable(),
  /**
   * When the gathering's evening begins, as long as the table is waiting for it; otherwise missing.
   */
  eveningAt: z.string().optional(),
});

/** What the app needs to know of an online table to lead back to it. */
export type TableSummary = z.infer<typeof storedTable>;

export function tableSummary(room: RoomView, scope: string | null, at: number): TableSummary {
  const { code, game, players, selfId, tableSeats, eveningAt } = room;
  // Once the last round is scored, the player need not return to the table, even if the host never
  // shows the result.
  const phase = isScored(room) ? 'finished' : room.phase;
  const seated = players.some(({ id }) => id === selfId) && !tableSeats?.standIns.includes(selfId);
  const awaitsChair = lateRequest(room) !== null;
  return { code, game, phase, myTurn: myTurnIn(room), seated, awaitsChair, at, scope, eveningAt };
}

/** Reads a stored list, leaving out entries that are not valid. */
export function readTables(text: string | null): TableSummary[] {
  let stored: unknown;
  try {
    stored = JSON.parse(text ?? '');
  } catch {
    return [];
  }
  if (!Array.isArray(stored)) return [];
  return stored.flatMap((table) => storedTable.safeParse(table).data ?? []).slice(0, KEEP);
}

/** Adds a table to the list, or replaces its entry. The table seen last comes first. */
export const keepTable = (tables: TableSummary[], table: TableSummary): TableSummary[] =>
  [table, ...tables.filter(({ code }) => code !== table.code)]
    // Tables that are over are dropped first, so that they don't push out one that still runs.
    .sort((a, b) => Number(tableIsOver(a)) - Number(tableIsOver(b)) || b.at - a.at)
    .slice(0, KEEP)
    .sort((a, b) => b.at - a.at);

const LASTING = storedTable.omit({ at: true }).keyof().options;

/** Whether two entries are the same apart from their time. */
export const sameTable = (a: TableSummary, b: TableSummary): boolean =>
  LASTING.every((field) => a[field] === b[field]);

/**
 * Also rules out tables from the far future: after the phone's clock was set back, they would be
 * offered until it had caught up.
 */
function stillActive(table: TableSummary, now: number): boolean {
  const { phase, seated, awaitsChair, at, eveningAt } = table;
  const since = Math.max(at, Date.parse(eveningAt ?? '') || 0);
  // At colour cards, a player who waits for a chair can also get it when the next match begins.
  const isOpen = awaitsChair ? !tableIsOver(table) : seated && !gameIsOver(phase);
  return isOpen && now - since < ACTIVE_FOR_MS && now - at >= -ACTIVE_FOR_MS;
}

/**
 * Returns the player's active tables, the most recently seen first: those of the account, and those
 * joined on this phone without signing in. At some, the player may still be waiting for a chair.
 * Returns none while `scope` is undefined, because it is not known yet who is signed in.
 */
export function openTables(
  tables: TableSummary[],
  now: number,
  scope: string | null | undefined,
): TableSummary[] {
  if (scope === undefined) return [];
  const theirs = tables.filter((table) => table.scope === scope || table.scope === null);
  return theirs.filter((table) => stillActive(table, now)).sort((a, b) => b.at - a.at);
}

/**
 * Returns the table to offer to the player, who has a seat there. One that waits for its evening is
 * offered only on that day.
 */
export const resumeTable = (...open: Parameters<typeof openTables>): TableSummary | null =>
  openTables(...open).find(
    ({ seated, eveningAt }) => seated && (!eveningAt || isEveningToday(eveningAt, open[1])),
  ) ?? null;

/**
 * Whether the home page has to ask the service again and again: it is not known yet whose tables to
 * offer, or the player waits for a chair.
 */
export const isAwaitingNews = (...open: Parameters<typeof openTables>): boolean =>
  open[2] === undefined || openTables(...open).some(({ awaitsChair }) => awaitsChair);

export function turnShown({ myTurn, at }: TableSummary, now: number): boolean {
  return myTurn && now >= at && now - at < TURN_FRESH_MS;
}
