import { fullDeck, type PlayingCard, type TrickHand } from '@/cards/trick';

/** The cards that may still come from the others, as one player can tell. */
export function unseen(trick: TrickHand, seat: number): PlayingCard[] {
  const gone = [
    ...trick.hands[seat]!,
    ...trick.played.map(({ card }) => card),
    ...trick.history.flatMap(({ cards }) => cards.map(({ card }) => card)),
  ];
  const known = new Set(gone.map(({ suit, rank }) => suit + rank));
  return fullDeck().filter(({ suit, rank }) => !known.has(suit + rank));
}

export const ofSuit = (cards: readonly PlayingCard[], suit: string): PlayingCard[] =>
  cards.filter((card) => card.suit === suit);

/** The first of those for which `weight` is lowest. */
export const lowestBy = <Item>(items: readonly Item[], weight: (item: Item) => number): Item =>
  items.reduce((best, item) => (weight(item) < weight(best) ? item : best));
