import { z } from 'zod';

import { playingCard, rank, upToThirteen } from './playing-card';
import { seat } from './seat';

/** An action names a contract by its position here. */
export const TRIX_CONTRACTS = ['king', 'queens', 'diamonds', 'tricks', 'ladder'] as const;
export type TrixContract = (typeof TRIX_CONTRACTS)[number];

const { card, hand, trick, lastTrick } = playingCard('trix');

const contract = z.enum(TRIX_CONTRACTS);
const points = z.array(z.int()).length(4);
const perSeat = z.array(upToThirteen).length(4);

/** The ranks of a suit that lie in the ladder. */
const run = z.strictObject({ low: rank, high: rank }).nullable();

/** The table as one seat sees it. */
export const roomTrixView = z.strictObject({
  selfSeat: seat,
  phase: z.enum(['calling', 'playing', 'ladder', 'finished']),
  /** Holds the kingdom and calls its contracts. */
  king: seat,
  turn: seat,
  callable: z.array(contract).max(5),
  contract: contract.nullable(),
  hand,
  handCounts: perSeat,
  played: trick,
  board: z.strictObject({ spades: run, hearts: run, diamonds: run, clubs: run }),
  /** Who is out of cards in the ladder, the first one first. */
  out: z.array(seat).max(4),
  canPass: z.boolean(),
  /** Of the contract in play. */
  points,
  scores: points,
  partners: z.boolean(),
  sides: z.array(z.int()).length(2).nullable(),
  /** Contracts still to play, of four kingdoms with five each. */
  remaining: z.int().min(0).max(20),
  lastTrick,
  lastSettled: z.strictObject({ king: seat, contract, points }).nullable(),
});
export type TrixView = z.infer<typeof roomTrixView>;

/** Cards that players laid open before all. */
export const shownTrixCards = z.array(z.object({ seat, card })).max(4);

/** A settled contract. */
export const roomTrixLogEntry = z.object({
  king: seat,
  contract,
  points,
  /** What each seat took: queens, tricks … */
  counts: perSeat.optional(),
  /** In which the seats went out in the ladder. */
  order: z.array(seat).length(4).optional(),
  doubled: shownTrixCards.optional(),
});
export type TrixLogEntry = z.infer<typeof roomTrixLogEntry>;

/** The time before a contract in which a king or a queen can be shown, to count double. */
export const roomTrixDouble = z.object({
  open: z.boolean(),
  /** What this seat may show. */
  mine: z.array(card).max(4),
  deadline: z.number().optional(),
  serverNow: z.number().optional(),
  doubled: shownTrixCards,
});
export type TrixDouble = z.infer<typeof roomTrixDouble>;
