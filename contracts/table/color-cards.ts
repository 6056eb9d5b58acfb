import { z } from 'zod';

import { areFieldsValid, count } from '@/contracts/fields';

import { seat } from './seat';

/** An action names a colour by its index in this list. */
export const COLOR_CARD_COLORS = ['red', 'yellow', 'blue', 'green'] as const;
export type CardColor = (typeof COLOR_CARD_COLORS)[number];

/** The range in which the host can choose the points that end a match. */
export const COLOR_TARGET_RANGE = { min: 50, max: 2000 } as const;

const color = z.enum(COLOR_CARD_COLORS);
const scoring = z.enum(['penalties', 'award']);

export const roomColorRules = z
  .strictObject({
    /**
     * A draw card may be answered with another one, which adds up their counts; a wild draw four
     * only with another wild draw four. Cannot be combined with `challenge`.
     */
    stacking: z.boolean(),
    /** The player who would have to draw for a wild draw four may challenge it. */
    challenge: z.boolean(),
    /**
     * A player who draws without a draw card to answer goes on drawing until a playable card comes
     * or no card is left.
     */
    drawUntilPlayable: z.boolean(),
    /** A coloured card with the same colour and face as the top card may be played out of turn. */
    jumpIn: z.boolean(),
    /**
     * A seven swaps its player's hand with that of another player; a zero passes all hands on to
     * the next player.
     */
    sevenZero: z.boolean(),
    /** A player who goes down to one card must call it, or can be caught by an opponent. */
    lastCardCall: z.boolean(),
    /**
     * "penalties": the cards left in the losers' hands count against them, and the lowest total
     * wins. "award": their points go to the side that went out, and the highest total wins.
     */
    scoring,
    /** The total at which a match ends; null for a match of a single round. */
    target: z.int().min(COLOR_TARGET_RANGE.min).max(COLOR_TARGET_RANGE.max).nullable(),
  })
  .refine(({ stacking, challenge }) => !(stacking && challenge), {
    message: 'stacking_and_challenge',
    when: areFieldsValid,
  });
export type ColorRules = z.infer<typeof roomColorRules>;

/** What the host sets up in the lobby. */
export const roomColorTable = z.strictObject({
  rules: roomColorRules,
  partners: z.boolean(),
  bots: z.enum(['normal', 'expert']),
});
export type ColorTable = z.infer<typeof roomColorTable>;

export const roomColorCard = z.discriminatedUnion('kind', [
  z.strictObject({
    id: z.string(),
    color,
    kind: z.literal('number'),
    rank: z.int().min(0).max(9),
  }),
  z.strictObject({ id: z.string(), color, kind: z.enum(['skip', 'reverse', 'draw-two']) }),
  z.strictObject({ id: z.string(), color: z.null(), kind: z.enum(['wild', 'wild-draw-four']) }),
]);
export type ColorCard = z.infer<typeof roomColorCard>;

/** A move, as all players at the table are told of it. */
export const roomColorEvent = z.object({
  revision: count,
  kind: z.enum(['play', 'draw', 'pass', 'declare', 'challenge', 'catch']),
  seat,
  card: roomColorCard.nullable(),
  /** The colour in force after the move. */
  color,
  /**
   * The players who draw because of this move, and how many cards each of them gets: 0 if none are
   * left.
   */
  draws: z.array(z.object({ seat, count })).max(8),
  /**
   * Whether the player calls their last card with this move, or called it earlier and now plays
   * their second-to-last card.
   */
  declared: z.boolean(),
  challengeResult: z.enum(['guilty', 'clear']).nullable(),
  /** Whether the card was played out of turn. */
  jumpIn: z.boolean(),
  swap: z.object({ seat, with: seat }).nullable(),
  rotated: z.boolean(),
});
export type ColorEvent = z.infer<typeof roomColorEvent>;

const seats = z.array(seat).max(4);
const reason = z.enum(['shed', 'stalled']);

const round = z.object({
  selfSeat: seat,
  dealer: seat,
  revision: count,
  /** "challenge" waits for the next player to challenge a wild draw four or to accept it. */
  phase: z.enum(['playing', 'after-draw', 'challenge', 'finished']),
  turn: seat,
  direction: z.literal([1, -1]),
  color,
  top: roomColorCard,
  hand: z.array(z.object({ card: roomColorCard, legal: z.boolean() })).max(108),
  drawnCardId: z.string().nullable(),
  handCounts: z.array(count).max(4),
  drawCount: count,
  discardCount: count,
  pendingDraw: count,
  pendingDrawKind: z.enum(['draw-two', 'wild-draw-four']).nullable(),
  announcedSeats: seats,
  canDraw: z.boolean(),
  canPass: z.boolean(),
  canChallenge: z.boolean(),
  canDeclare: z.boolean(),
  catchableSeat: seat.nullable(),
  outcome: z
    .object({
      reason,
      finisher: seat.nullable(),
      winnerSeats: seats,
      remainingPoints: z.array(count).max(4),
      scoring,
      award: count,
    })
    .nullable(),
});

/**
 * The match, as one seat sees it. A side is a seat or, in pairs, 0 for the seats 0 and 2 and 1 for
 * the seats 1 and 3.
 */
export const roomColorCardsView = z.object({
  matchNumber: z.int().min(1),
  mode: z.enum(['individual', 'pairs']),
  playerCount: z.literal([2, 3, 4]),
  rules: roomColorRules,
  phase: z.enum(['playing', 'between-rounds', 'finished']),
  roundNumber: z.int().min(1),
  totals: z.array(z.int()).max(4),
  history: z
    .array(
      z.object({
        roundId: z.string(),
        dealer: seat,
        reason,
        finisher: seat.nullable(),
        points: z.array(z.int()).max(4),
      }),
    )
    .max(100),
  winnerSides: seats.nullable(),
  round,
  events: z.array(roomColorEvent).max(16),
});
export type ColorCardsView = z.infer<typeof roomColorCardsView>;

export const roomColorOutcome = z.object({
  match: z.int().min(1),
  winners: seats,
  /** The place in which each player finished, from 1, in the order of the table's `players`. */
  places: z.array(z.int().min(1).max(4)).min(2).max(4),
  rounds: z.int().min(1),
});
