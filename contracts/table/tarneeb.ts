import { z } from 'zod';

import { playingCard, suit, upToThirteen } from './playing-card';
import { seat } from './seat';

const { hand, trick, lastTrick } = playingCard('tarneeb');

const bid = z.int().min(1).max(13);
const perSide = z.array(z.int()).length(2);
const perSeat = z.array(upToThirteen).length(4);

/** The game, as one seat sees it. */
export const roomTarneebView = z.strictObject({
  selfSeat: seat,
  phase: z.enum(['bidding', 'trump', 'playing', 'hand-over', 'finished']),
  turn: seat,
  dealer: seat,
  bids: z.array(z.union([bid, z.literal('pass'), z.null()])).length(4),
  /** The bids that this seat can make now. */
  biddable: z.array(bid).max(13),
  contract: z.strictObject({ seat, tricks: bid, trump: suit }).nullable(),
  hand,
  handCounts: perSeat,
  played: trick,
  taken: perSeat,
  scores: perSide,
  target: z.int().min(1),
  minimumBid: bid,
  lastTrick,
  lastHand: z
    .strictObject({
      seat,
      tricks: bid,
      trump: suit,
      taken: perSide,
      made: z.boolean(),
      delta: perSide,
    })
    .nullable(),
});
export type TarneebView = z.infer<typeof roomTarneebView>;

/** The result of a finished hand. */
export const roomTarneebLogEntry = z.object({
  hand: z.int().min(1),
  dealer: seat,
  /** How the hand ended: for example "allPass" if all players passed. */
  kind: z.string().max(24),
  bidder: seat.nullable(),
  bid: bid.nullable(),
  trump: suit.nullable(),
  taken: perSide.nullable(),
  delta: perSide,
  scores: perSide,
});
export type TarneebLogEntry = z.infer<typeof roomTarneebLogEntry>;
