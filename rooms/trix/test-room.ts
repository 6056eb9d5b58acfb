/*
 * Builds rooms for the tests from one parsed default: one contract is settled, 19 remain, and seat
 * 0 is to lead in queens. `trixRoom` merges its overrides one level deep, so a passed `hand` or
 * `lastTrick` replaces the whole field. A `trix` inside `rest` has no effect, because the merged
 * one is set last.
 */
import { playerId, trixTable } from '@/contracts/table/test-views';
import { type RoomView, roomView } from '@/contracts/table/view';

import type { TrixRoom } from './trix-room';

export const trixCard = (suit: 'spades' | 'hearts' | 'diamonds' | 'clubs', rank: number) => ({
  id: `trix-${suit[0]}${rank}`,
  suit,
  rank,
});

/**
 * Serves both as the logged contract and as the scores, so that the totals agree with the log.
 */
const points = [-75, 0, 0, 0];
const base = roomView.parse({
  ...trixTable,
  bots: [],
  away: [],
  tableSeats: undefined,
  botTurn: undefined,
  turnClock: { ...trixTable.turnClock, playerId: playerId(0) },
  trixTwos: undefined,
  trixDouble: undefined,
  players: ['Salma', 'Ziad', 'Lubna', 'Samir'].map((name, at) => ({
    id: playerId(at),
    name,
    avatarId: at + 1,
  })),
  trixLog: [{ king: 1, contract: 'king', points, counts: [1, 0, 0, 0] }],
  trix: {
    ...trixTable.trix,
    phase: 'playing',
    king: 1,
    turn: 0,
    callable: [],
    contract: 'queens',
    out: [],
    hand: [{ ...trixCard('clubs', 4), legal: true }],
    handCounts: [1, 1, 1, 1],
    played: [],
    lastTrick: null,
    remaining: 19,
    points: [0, 0, 0, 0],
    scores: points,
  },
}) as TrixRoom;

/** A table of trix in its second contract, as the first seat sees it. */
export const trixRoom = (
  trix: Partial<TrixRoom['trix']>,
  rest: Partial<RoomView> = {},
): TrixRoom => ({
  ...base,
  ...rest,
  trix: { ...base.trix, ...trix },
});
