import { z } from 'zod';

import { playingCard, rank, upToThirteen } from './playing-card';
import { seat } from './seat';

/** An action names a contract by its index in this list. */
export const TRIX_CONTRACTS = ['king', 'queens', 'diamonds', 'tricks', 'ladder'] as const;
export type TrixContract = (typeof TRIX_CONTRACTS)[number];

const { card, hand, trick, lastTrick } = playingCard('trix');

const contract = z.enum(TRIX_CONTRACTS);
const points = z.array(z.int()).length(4);
const perSeat = z.array(upToThirteen).length(4);

/** The lowest and the highest card of a suit that lie in the ladder; null while none does. */
const run = z.strictObject({ low: rank, high: rank }).nullable();

/** The game, as one seat sees it. */
export const roomTrixView = z.strictObject({
  selfSeat: seat,
  phase: z.enum(['calling', 'playing', 'ladder', 'finished']),
  /** The player who holds the kingdom and calls its contracts. */
  king: seat,
  turn: seat,
  callable: z.array(contract).max(5),
  contract: contract.nullable(),
  hand,
  handCounts: perSeat,
  played: trick,
  board: z.strictObject({ spades: run, hearts: run, diamonds: run, clubs: run }),
  /** The players who have run out of cards in the ladder, in the order in which they did. */
  out: z.array(seat).max(4),
  canPass: z.boolean(),
  /** The points of the contract in play. */
  points,
  scores: points,
  partners: z.boolean(),
  sides: z.array(z.int()).length(2).nullable(),
  /** How many contracts are not finished yet, of four kingdoms with five each. */
  remaining: z.int().min(0).max(20),
  lastTrick,
  lastSettled: z.strictObject({ king: seat, contract, points }).nullable(),
});
export type TrixView = z.infer<typeof roomTrixView>;

/** Cards that the whole table is told of, each with the seat that held it. */
export const shownTrixCards = z.array(z.object({ seat, card })).max(4);

/** The result of a finished contract. */
export const roomTrixLogEntry = z.object({
  king: seat,
  contract,
  points,
  /** How many each seat took of what the contract counts, such as queens or tricks. */
  counts: perSeat.optional(),
  /** In the ladder, the seats from the first to the last place. */
  order: z.array(seat).length(4).optional(),
  doubled: shownTrixCards.optional(),
});
export type TrixLogEntry = z.infer<typeof roomTrixLogEntry>;

/**
 * Sent in the contracts "king" and "queens". While it is `open`, before the first trick, players
 * can show the king of hearts or a queen, which then counts double.
 */
export const roomTrixDouble = z.object({
  open: z.boolean(),
  /** The cards that this seat can show. */
  mine: z.array(card).max(4),
  deadline: z.number().optional(),
  serverNow: z.number().optional(),
  doubled: shownTrixCards,
});
export type TrixDouble = z.infer<typeof roomTrixDouble>;
