import { z } from 'zod';

import { ROOM_GAMES } from '@/contracts/table/games';
import { roomCode } from '@/contracts/table/identity';
import type { RoomView } from '@/contracts/table/view';
import { isEveningToday } from '@/gatherings/rules/time';
import { gameIsOver, tableIsOver } from '@/rooms/online-table/endings';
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
  /** Still on a chair of their own, and not one where the computer plays for them. */
  seated: z.boolean(),
  /** When the table was last seen like this. */
  at: z.number(),
  /** The account it was seen with; null for a guest. */
  scope: z.string().nullable(),
  /** When the evening begins for which the table waits. */
  eveningAt: z.string().optional(),
});

/** What the way back to an online table needs to know of it. */
export type TableSummary = z.infer<typeof storedTable>;

export function tableSummary(room: RoomView, scope: string | null, at: number): TableSummary {
  const { code, game, phase, players, selfId, tableSeats, eveningAt } = room;
  const seated = players.some(({ id }) => id === selfId) && !tableSeats?.standIns.includes(selfId);
  return { code, game, phase, myTurn: myTurnIn(room), seated, at, scope, eveningAt };
}

/** What can be read of a stored list; the rest is left out. */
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

/** The newest first. */
export const keepTable = (tables: TableSummary[], table: TableSummary): TableSummary[] =>
  [table, ...tables.filter(({ code }) => code !== table.code)]
    // Rounds that are over must not push out a game that is not.
    .sort((a, b) => Number(tableIsOver(a)) - Number(tableIsOver(b)) || b.at - a.at)
    .slice(0, KEEP)
    .sort((a, b) => b.at - a.at);

const LASTING = ['code', 'game', 'phase', 'myTurn', 'seated', 'scope', 'eveningAt'] as const;

/** Whether nothing but time has passed between the two. */
export const sameTable = (a: TableSummary, b: TableSummary): boolean =>
  LASTING.every((field) => a[field] === b[field]);

/** A clock that was set back must not keep a table for ever. */
function stillActive({ phase, seated, at, eveningAt }: TableSummary, now: number): boolean {
  const since = Math.max(at, Date.parse(eveningAt ?? '') || 0);
  return !gameIsOver(phase) && seated && now - since < ACTIVE_FOR_MS && now - at >= -ACTIVE_FOR_MS;
}

/**
 * The tables where the player still sits, the newest first: those of the account, and those where this
 * phone sat before the sign-in. `scope` is undefined while nobody knows yet who is signed in.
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

/** The table to go back to. One that waits for its evening is offered on that day only. */
export const resumeTable = (...open: Parameters<typeof openTables>): TableSummary | null =>
  openTables(...open).find(({ eveningAt }) => !eveningAt || isEveningToday(eveningAt, open[1])) ??
  null;

export function turnShown({ myTurn, at }: TableSummary, now: number): boolean {
  return myTurn && now >= at && now - at < TURN_FRESH_MS;
}
