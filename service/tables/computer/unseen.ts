import type { PlayingCard, TrickHand } from '@/cards/trick';

/** The cards that nobody has shown yet; who holds which is not for the player at `seat` to know. */
export const unseenCards = ({ hands }: TrickHand, seat: number): PlayingCard[] =>
  hands.filter((_, other) => other !== seat).flat();

export const ofSuit = (cards: readonly PlayingCard[], suit: string): PlayingCard[] =>
  cards.filter((card) => card.suit === suit);

/** The first of those for which `weight` is lowest. */
export function lowestBy<Item>(items: readonly Item[], weight: (item: Item) => number): Item {
  const weights = items.map((item) => weight(item));
  return items[weights.indexOf(Math.min(...weights))]!;
}
