import type { PlayingCard, TrickHand } from '@/cards/trick';

/**
 * Returns the cards in the other players' hands as one list, because the player at `seat` must not
 * know who holds which.
 */
export const unseenCards = ({ hands }: TrickHand, seat: number): PlayingCard[] =>
  hands.filter((_, other) => other !== seat).flat();

export const ofSuit = (cards: readonly PlayingCard[], suit: string): PlayingCard[] =>
  cards.filter((card) => card.suit === suit);

/** Returns the item with the lowest `weight`, and the first of several equal ones. */
export function lowestBy<Item>(items: readonly Item[], weight: (item: Item) => number): Item {
  const weights = items.map((item) => weight(item));
  return items[weights.indexOf(Math.min(...weights))]!;
}
