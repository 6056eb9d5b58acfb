import { isSameSpelling } from '@/contracts/names';
import type { TakeableChair } from '@/contracts/table/chairs';
import { isCardGame } from '@/contracts/table/games';
import { Refusal } from '@/service/refusal';

import type { Arrival } from './arrivals';
import { renameTwinBots } from './bots';
import type { Moment } from './game';
import { clearAbsence, hasLeft, isPerson, nextHostAfter, removeId, type Table } from './table';

/**
 * Returns the chairs of a running card table that latecomers may ask for: those of computer
 * players, and of people who have left or are absent. An absent host keeps the chair, unless they
 * are at another table.
 */
export function takeableChairs(table: Table, hostIsElsewhere: boolean): TakeableChair[] {
  if (!isCardGame(table.game)) return [];
  const asked = table.late.filter(({ status }) => status !== 'declined').map(({ seat }) => seat);
  const asleep = hostIsElsewhere ? table.absent : removeId(table.absent, table.hostId);
  return table.players.flatMap(({ id, name, avatarId }, seat) => {
    const free = !isPerson(table, id) || hasLeft(table, id) || asleep.includes(id);
    return free && !asked.includes(seat) ? [{ seat, name, avatarId }] : [];
  });
}

/** Adds the newcomer's request for one of these chairs, at a table whose game has begun. */
export function requestChair(
  { table: found, player, key }: Arrival,
  chairs: readonly TakeableChair[],
  seat: number | undefined,
  moment: Moment,
): Table {
  if (seat === undefined) throw new Refusal('already_started', { chairs, game: found.game });
  if (!chairs.some((chair) => chair.seat === seat)) throw new Refusal('seat_taken', { chairs });
  const table = renameTwinBots(found, player, moment);
  const others = [
    ...table.players.filter((_, other) => other !== seat),
    ...table.late.filter(({ status }) => status !== 'declined').map((late) => late.player),
  ];
  if (others.some(({ name }) => isSameSpelling(name, player.name))) throw new Refusal('name_taken');
  const late = [...table.late, { player, seat, status: 'pending' as const }];
  return { ...table, late, keys: [...table.keys, key] };
}

/** Notes the host's answer to a latecomer who has asked for a chair. */
export function answerRequest(
  table: Table,
  playerId: string | undefined,
  status: 'approved' | 'declined',
): Table {
  const isAsked = table.late.some((one) => one.player.id === playerId && one.status === 'pending');
  // Not "not_found", which the phone would take for the end of the table.
  if (!isAsked) throw new Refusal('invalid_choice');
  const late = table.late.map((one) => (one.player.id === playerId ? { ...one, status } : one));
  return { ...table, late };
}

/**
 * Cancels the requests for a chair that its player keeps. With 'left', phones tell the latecomers
 * that they can ask for another chair; with 'removed', that they have to find another table.
 */
export function cancelRequests(
  table: Table,
  seat: number,
  gone: 'left' | 'removed' = 'left',
): Table {
  const over = table.late.filter((late) => late.seat === seat && late.status !== 'declined');
  if (over.length === 0) return table;
  const isOver = (id: string) => over.some(({ player }) => player.id === id);
  return {
    ...table,
    late: table.late.filter((late) => !over.includes(late)),
    keys: table.keys.map((key) => (isOver(key.playerId) ? { ...key, gone } : key)),
  };
}

/** Cancels all requests. Phones tell the latecomers that they have to find another table. */
export const cancelAllRequests = (table: Table): Table =>
  table.late.reduce((current, { seat }) => cancelRequests(current, seat, 'removed'), table);

/**
 * Seats the latecomers whom the host has let in. Each takes over the chair's score and its place in
 * the game. An absent player keeps the chair if the latecomer is absent as well. If this is the last
 * deal, the requests that are left are cancelled: the host's answer would come too late.
 */
export function seatLatecomers(found: Table, isLastDeal: boolean): Table {
  const table = found.late
    .filter(({ player }) => found.absent.includes(player.id))
    .filter(({ seat }) => found.absent.includes(found.players[seat]!.id))
    .reduce((current, { seat }) => cancelRequests(current, seat), found);
  const seated = table.late
    .filter(({ status }) => status === 'approved')
    .reduce((current, { player, seat }) => {
      const { id } = current.players[seat]!;
      const keys = current.keys.map((key) => {
        if (key.playerId === player.id) return { ...key, playerId: id };
        return key.playerId === id ? { ...key, gone: 'left' as const } : key;
      });
      return {
        ...clearAbsence(current, id),
        keys,
        // A latecomer on the host's chair does not become the host, unless there is no other person
        // at the table.
        hostId: nextHostAfter(current, id),
        players: current.players.map((one) => (one.id === id ? { ...player, id } : one)),
        late: current.late.filter((one) => one.player !== player),
        bots: removeId(current.bots, id),
      };
    }, table);
  return isLastDeal ? cancelAllRequests(seated) : seated;
}

/**
 * Returns the latecomers who have just got their chairs: the id that each had while waiting, and
 * the id of the chair's player, which is theirs now.
 */
export const newlySeated = (before: Table, after: Table): [string, string][] =>
  before.late.flatMap(({ player }) => {
    const hash = before.keys.find(({ playerId }) => playerId === player.id)?.hash;
    const key = after.keys.find((one) => one.hash === hash);
    return key && key.playerId !== player.id ? [[player.id, key.playerId]] : [];
  });
