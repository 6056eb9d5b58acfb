import type { NuvraGame } from '@/contracts/gathering-tables';
import type { RoomView } from '@/contracts/table/view';
import { hasChair, isOpen } from '@/gatherings/rules/tables';
import type { StoredGuest } from '@/service/gatherings/guests';

import { keepsChair } from './kept-chairs';
import { hasLeft, positionOf, type Table } from './table';
import type { Tables } from './tables';
import type { Visitor } from './whereabouts';

/** One of an evening's tables, with the people who are there. */
type EveningTable = { table: Table; phase: RoomView['phase']; visitors: readonly Visitor[] };

/** A table in a guest's list. */
type Listed = {
  table: Table;
  game: NuvraGame;
  /** Whether the guest has a seat there, or one of the chairs in `reserved`. */
  isOwn: boolean;
  /**
   * Who else is there: 0 for nobody, 1 for people who were there last but whose phones are dark, 2
   * for people whose phones show the table, 3 if the guest was there with them.
   */
  company: number;
};

/** Returns the gathering's tables, in the order in which they were opened. */
export function eveningTables(tables: Tables, gathering: string): EveningTable[] {
  const visitors = tables.running.whereabouts.visitorsOf(gathering);
  return tables
    .forGathering(gathering)
    .map((one) => ({ ...one, visitors: visitors.get(one.table.code) ?? [] }));
}

/**
 * Returns the guests who are playing, and when their games began. Latecomers who have only asked for
 * a chair don't play, and nobody does in a game that rests: it may never be ended.
 */
export function playingSince(evening: readonly EveningTable[]): Map<string, number> {
  const playing = new Map<string, number>();
  for (const { table, phase, visitors } of evening) {
    const isGoingOn = phase !== 'lobby' && isOpen({ phase });
    if (!isGoingOn || !visitors.some(({ isWatching }) => isWatching)) continue;
    for (const { playerId, guest, gone } of table.keys) {
      const isThere =
        !gone &&
        positionOf(table, playerId) >= 0 &&
        !hasLeft(table, playerId) &&
        !table.absent.includes(playerId);
      const since = Math.max(table.begunAt ?? 0, playing.get(guest ?? '') ?? 0);
      if (guest && isThere) playing.set(guest, since);
    }
  }
  return playing;
}

/**
 * Returns the table's place in the guest's list: 0 if the game has not begun and the guest has a
 * chair there, 1 if it only has a free chair, 2 for other open tables, 3 for those that are over.
 */
function placeOf({ game, isOwn }: Listed): number {
  if (!isOpen(game)) return 3;
  if (game.phase !== 'lobby' || !hasChair(game)) return 2;
  return isOwn ? 0 : 1;
}

function companyOf(visitors: readonly Visitor[], guestId: string | null): number {
  const others = visitors.filter(({ guest }) => guest !== guestId);
  if (others.length === 0) return 0;
  if (!others.some(({ isWatching }) => isWatching)) return 1;
  return others.length < visitors.length ? 3 : 2;
}

/** Whether other people wait at a table that has a chair for the guest. */
const isAwaited = (one: Listed): boolean => placeOf(one) < 2 && one.company > 1;

/**
 * Lists an evening's tables for one of its guests; `guestId` is null for visitors who have not
 * replied. The gathering's page leads guests to the first table that is `mine` and has not begun.
 */
export function listTables(
  tables: Tables,
  gathering: string,
  guestId: string | null,
  guests: readonly StoredGuest[],
): NuvraGame[] {
  const { whereabouts } = tables.running;
  const evening = eveningTables(tables, gathering);
  const listed = evening.map(({ table, phase, visitors }): Listed => {
    const waits = phase === 'lobby';
    const sits = table.keys.some(({ guest, gone }) => guest === guestId && !gone);
    const isOwn =
      guestId !== null && (sits || table.reserved.some((chair) => chair.guestId === guestId));
    // Newcomers also get the chairs of computer players, and of people who are at another table.
    const { players, bots, reserved } = waits && !isOwn ? whereabouts.freeChair(table) : table;
    const game = {
      code: table.code,
      game: table.game,
      phase,
      held: reserved.length,
      playerCount: players.length - (waits ? bots.length : 0),
      expiresAt: new Date(table.expiresAt).toISOString(),
      mine: isOwn || (waits && keepsChair(table, guestId, guests)),
    };
    return { table, game, isOwn, company: companyOf(visitors, guestId) };
  });

  const [own, free, ...others] = [0, 1, 2, 3].map((place) =>
    listed.filter((one) => placeOf(one) === place),
  );
  // Where people are comes first. Otherwise the newest table with a free chair does, because the
  // host may have opened it to replace the others.
  const joinable = [...own!, ...free!.reverse()].sort((one, other) => other.company - one.company);
  const sorted = [...joinable, ...others.flat()];

  const isHost = guests.some((guest) => guest.isHost && guest.id === guestId);
  const since = playingSince(evening).get(guestId ?? '');
  const awaited = listed.filter(isAwaited);
  const isPromised = (one: Listed) => {
    if (isHost || one.game.phase !== 'lobby') return true;
    if (since === undefined) return awaited.length === 0 || awaited.includes(one);
    // Others have gone on to this table since the guest's game began.
    return awaited.includes(one) && (one.table.openedAt ?? 0) > since;
  };
  return sorted.map((one) => {
    if (isPromised(one)) return one.game;
    const held = one.table.reserved.filter((chair) => chair.guestId !== guestId).length;
    return { ...one.game, mine: false, held };
  });
}
