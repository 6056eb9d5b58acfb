import { z } from 'zod';

import { seat } from './seat';

export const suit = z.enum(['spades', 'hearts', 'diamonds', 'clubs']);

/** 11 is the jack, 14 the ace. */
export const rank = z.int().min(2).max(14);

/** A number of tricks or cards in a hand of thirteen. */
export const upToThirteen = z.int().min(0).max(13);

/**
 * Returns the schemas for the cards of a game, whose ids begin with its name: "trix-h12" is the
 * queen of hearts.
 */
export function playingCard(game: 'tarneeb' | 'trix') {
  const card = z.strictObject({
    id: z.string().regex(new RegExp(`^${game}-[shdc](?:[2-9]|1[0-4])$`)),
    suit,
    rank,
  });
  const played = z.strictObject({ seat, card });
  return {
    card,
    hand: z.array(card.extend({ legal: z.boolean() })).max(13),
    trick: z.array(played).max(4),
    lastTrick: z.strictObject({ winner: seat, cards: z.array(played).length(4) }).nullable(),
  };
}
