/*
 * Builds rooms, cards and log entries for the Tarneeb tests. roomOf lays the given fields over the
 * default view and room one level deep, so a given list or object replaces the default one as a
 * whole. A `tarneeb` field in `rest` replaces the entire view, as `rest` comes last.
 */
import type { TarneebLogEntry, TarneebView } from '@/contracts/table/tarneeb';
import { playerId } from '@/contracts/table/test-views';
import type { RoomView } from '@/contracts/table/view';
import { tarneebHand } from '@/rooms/score-sheets/test-hand';

export const NAMES = ['Salma', 'Ziad', 'Lubna', 'Samir'];

/**
 * The id takes the first letter of the suit, as in 'tarneeb-h12'. This is unique only because
 * spades and hearts are the only suits allowed.
 */
export const card = (suit: 'spades' | 'hearts', rank: number) => ({
  id: `tarneeb-${suit[0]}${rank}`,
  suit,
  rank,
});

/**
 * Seat 0 looks at the table and is on turn, with no bids made.
 */
const view: TarneebView = {
  selfSeat: 0,
  phase: 'bidding',
  turn: 0,
  dealer: 3,
  target: 31,
  minimumBid: 7,
  bids: [null, null, null, null],
  biddable: [7, 8, 9, 10, 11, 12, 13],
  contract: null,
  hand: [
    { ...card('hearts', 12), legal: true },
    { ...card('spades', 9), legal: false },
  ],
  handCounts: [2, 2, 2, 2],
  played: [],
  taken: [0, 0, 0, 0],
  scores: [4, 9],
  lastTrick: null,
  lastHand: null,
};

/**
 * Fields in `entry` win over these defaults.
 */
export const logged = (entry: Partial<TarneebLogEntry> = {}): TarneebLogEntry =>
  tarneebHand({ taken: [4, 9], delta: [0, 9], scores: [4, 9], ...entry });

/** A table with a computer player at the last seat. */
export const roomOf = (tarneeb: Partial<TarneebView>, rest: Partial<RoomView> = {}): RoomView => ({
  code: '0A1B2C3D4E5F',
  game: 'tarneeb',
  locale: 'en',
  revision: 1,
  phase: 'voting',
  round: 0,
  rounds: 5,
  scores: [0, 0, 0, 0],
  received: 0,
  submitted: false,
  players: NAMES.map((name, seat) => ({ id: playerId(seat), name, avatarId: seat + 1 })),
  hostId: playerId(0),
  selfId: playerId(0),
  expiresAt: '2026-05-02T02:00:00.000Z',
  bots: [{ id: playerId(3), level: 'normal' }],
  turnClock: { playerId: playerId(0), deadline: 15_000, serverNow: 0, total: 15_000 },
  tarneeb: { ...view, ...tarneeb },
  ...rest,
});
