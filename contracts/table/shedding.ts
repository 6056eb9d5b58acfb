/*
 * Describes the table of a shedding game as one player may see it, and refuses views that reveal
 * too much. Strict objects check the shape first and turn away unknown keys. Only when the fields
 * are valid does a refinement compare `selfId`, the zones and the hand with each other.
 */
import { z } from 'zod';

import { areFieldsValid, count, uuid } from '@/contracts/fields';

import { seat } from './seat';

const category = z.enum(['arc', 'knot', 'ray', 'drop']);

/**
 * Being strict, a number card cannot carry an `action`, nor an action card a `rank`.
 */
const numberCard = z.strictObject({
  category,
  kind: z.literal('number'),
  rank: z.int().min(1).max(10),
});
const actionCard = z.strictObject({
  category,
  kind: z.literal('action'),
  action: z.enum(['reverse', 'skip', 'gather']),
});

export const roomSheddingCard = z.discriminatedUnion('kind', [numberCard, actionCard]);

/**
 * Merged into both kinds of card for the player's hand. The id is any string here; `holdsOwnHand`
 * ties it to the player's zone.
 */
const inHand = { cardId: z.string(), legal: z.boolean() };

const zone = z.strictObject({
  id: z.string(),
  kind: z.enum(['hand', 'draw', 'discard', 'trick', 'captured', 'custom']),
  ownerPlayerId: uuid.nullable(),
  cardCount: count.max(52),
  /** Left out unless this player may see them. */
  cards: z.array(z.string()).max(52).optional(),
});

/**
 * `topCard` holds only the card's face; being strict, it would refuse a `cardId`.
 */
const publicState = z.strictObject({
  direction: z.literal([1, -1]),
  topCard: roomSheddingCard,
  acceptedCommands: count.max(800),
  consecutivePasses: count,
  recycleCount: count,
  seedCommitment: z.string(),
  outcome: z
    .strictObject({
      reason: z.enum(['shed', 'exhausted', 'bounded']),
      winnerPlayerIds: z.array(uuid),
    })
    .nullable(),
});

/** A player's view, exactly as the rules of the game return it. */
const playerView = z.strictObject({
  audience: z.literal('player'),
  schemaVersion: z.literal(1),
  gameId: z.string(),
  ruleset: z.enum(['lumora-shedding@1', 'lumora-shedding@2']),
  revision: count,
  phase: z.enum(['playing', 'finished']),
  players: z
    .array(
      z.strictObject({
        playerId: uuid,
        seat,
        status: z.enum(['active', 'disconnected', 'left']),
      }),
    )
    .min(2)
    .max(4),
  currentSeat: seat.nullable(),
  zones: z.array(zone),
  publicState,
  privateState: z.strictObject({}).optional(),
});

const sheddingTable = z.strictObject({
  selfId: uuid,
  view: playerView,
  hand: z
    .array(z.discriminatedUnion('kind', [numberCard.extend(inHand), actionCard.extend(inHand)]))
    .max(52),
  canDraw: z.boolean(),
  canPass: z.boolean(),
});
export type SheddingTable = z.infer<typeof sheddingTable>;

/**
 * Requires the player's hand zone to list its cards, its count, its list and `hand` to agree in
 * length, and each id in `hand` to be in that list. Order does not matter. A player with no cards
 * left passes if the zone still has an empty list and a count of 0.
 */
function holdsOwnHand({ selfId, view, hand }: SheddingTable): boolean {
  const own = view.zones.find(
    ({ kind, ownerPlayerId }) => kind === 'hand' && ownerPlayerId === selfId,
  );
  // Without a matching zone this is undefined, and the `!!cards` test has to come first so that
  // `own.cardCount` is never read from a missing zone.
  const cards = own?.cards;
  return (
    !!cards &&
    cards.length === own.cardCount &&
    cards.length === hand.length &&
    hand.every(({ cardId }) => cards.includes(cardId)) &&
    view.players.some(({ playerId }) => playerId === selfId)
  );
}

/**
 * Rejects a view that shows the draw pile or the cards of other players, or lacks the player's own.
 */
export const roomSheddingView = sheddingTable.superRefine(
  (table, { addIssue }) => {
    if (!holdsOwnHand(table)) addIssue('invalid player hand');
    for (const { kind, ownerPlayerId, cards } of table.view.zones) {
      // Only the draw pile and other players' hands are hidden; zones such as the discard pile may
      // list their cards.
      const hidden = kind === 'draw' || (kind === 'hand' && ownerPlayerId !== table.selfId);
      // An empty array is truthy, so a hidden zone must omit `cards` altogether. Each such zone
      // adds its own issue.
      if (hidden && cards) addIssue('hidden cards in player projection');
    }
  },
  { when: areFieldsValid },
);
