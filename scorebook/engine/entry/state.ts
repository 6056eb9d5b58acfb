import { z } from 'zod';

import { SUITS, trixKingdom } from '@/cards/trick';
import { MAX_ROUND_POINTS } from '@/scorebook/engine/round';

/**
 * These schemas hold what the players have answered about a round so far. Null means that there is
 * no answer.
 */

const seat = z.int().min(0).max(3);
const tricks = z.int().min(0).max(13).nullable();
const typedPoints = z.int().min(-MAX_ROUND_POINTS).max(MAX_ROUND_POINTS).nullable();

/** How the king of hearts or a queen was taken. */
const card = z.strictObject({
  takenBy: seat.nullable(),
  /** The player who had doubled the card, or "none". */
  holder: seat.or(z.literal('none')).nullable(),
  /** Who led the trick, if the player who had doubled the card took it. */
  ledBy: seat.nullable(),
});

/** The seat whose count is worked out from the other counts; null for none. */
const auto = seat.nullable();

const trixEntry = z.strictObject({
  kind: z.literal('trix'),
  contract: z.enum(trixKingdom.TRIX_CONTRACTS).nullable(),
  /** Whether the players type the points, instead of entering what happened. */
  typed: z.boolean(),
  ...card.shape,
  /** Whether the queens are entered one by one, which is needed when one of them was doubled. */
  perQueen: z.boolean(),
  queens: z.strictObject({ spades: card, hearts: card, diamonds: card, clubs: card }),
  counts: z.array(tricks).length(4),
  auto,
  order: z
    .array(seat)
    .max(4)
    .refine((order) => new Set(order).size === order.length),
  points: z.array(typedPoints).length(4),
});

const tarneebEntry = z.strictObject({
  kind: z.literal('tarneeb'),
  bidder: seat.nullable(),
  bid: z.int().min(7).max(13).nullable(),
  trump: z.enum([...SUITS, 'none']).nullable(),
  /** Taken by the bidder's team. */
  tricks,
});

const fortyOneEntry = z.strictObject({
  kind: z.literal('fortyone'),
  /** The bids are entered before play, the tricks after it. */
  phase: z.enum(['bids', 'taken']),
  bids: z.array(tricks).length(4),
  taken: z.array(tricks).length(4),
  auto,
});

const freeEntry = z.strictObject({
  kind: z.literal('free'),
  wentOut: z.int().min(0).nullable(),
  /** One for each team, or for each player where there are no teams. */
  points: z.array(typedPoints),
});

export const roundEntry = z.discriminatedUnion('kind', [
  trixEntry,
  tarneebEntry,
  fortyOneEntry,
  freeEntry,
]);

export type CardAnswers = z.infer<typeof card>;
export type TrixEntry = z.infer<typeof trixEntry>;
export type TarneebEntry = z.infer<typeof tarneebEntry>;
export type FortyOneEntry = z.infer<typeof fortyOneEntry>;
export type FreeEntry = z.infer<typeof freeEntry>;
export type RoundEntryState = z.infer<typeof roundEntry>;
