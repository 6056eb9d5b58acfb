import {
  type PlayingCard,
  playable,
  type Suit,
  SUITS,
  tarneeb,
  type TrickHand,
  trickWinner,
} from '@/cards/trick';

import { lowestBy, ofSuit, unseenCards } from './unseen';

/** How many tricks a partner takes on average. */
const PARTNER_TRICKS = 3.7;

/** Estimates how many tricks the hand takes when `trump` is the trump suit. */
export function expectedTricks(hand: readonly PlayingCard[], trump: Suit): number {
  const trumps = ofSuit(hand, trump);
  const own = SUITS.reduce((sum, suit) => sum + honours(ofSuit(hand, suit)), 0);
  const long = Math.max(0, trumps.length - 3) * 0.8;
  const ruffs = SUITS.filter((suit) => suit !== trump).reduce((sum, suit) => {
    const { length } = ofSuit(hand, suit);
    return sum + (length < 2 ? (2 - length) * 0.5 : 0);
  }, 0);
  return own + long + (trumps.length > 1 ? Math.min(ruffs, trumps.length - 1) : 0);
}

function honours(cards: readonly PlayingCard[]): number {
  const has = (rank: number) => cards.some((card) => card.rank === rank);
  return (
    (has(14) ? 1 : 0) +
    (has(13) && cards.length > 1 ? 0.7 : 0) +
    (has(12) && cards.length > 2 ? 0.4 : 0) +
    (has(11) && cards.length > 3 ? 0.2 : 0)
  );
}

export const bestTrump = (hand: readonly PlayingCard[]): Suit =>
  lowestBy(SUITS, (suit) => -expectedTricks(hand, suit));

/**
 * Returns the lowest possible bid if the hand is good enough for it, otherwise a pass. The computer
 * never outbids its own partner.
 */
export function chooseBid(state: tarneeb.TarneebState, seat: number): number | 'pass' {
  const hand = state.hands[seat]!;
  const tricks = expectedTricks(hand, bestTrump(hand)) + PARTNER_TRICKS;
  const highest = tarneeb.highestBid(state);
  const isPartners = highest !== null && highest.seat % 2 === seat % 2;
  const [lowest] = tarneeb.biddableRange(state, seat);
  return lowest !== undefined && !isPartners && tricks >= lowest ? lowest : 'pass';
}

export function chooseCard(trick: TrickHand, seat: number, declarer: number): PlayingCard {
  const legal = playable(trick);
  if (legal.length === 1) return legal[0]!;
  const others = unseenCards(trick, seat);
  return trick.played.length === 0
    ? chooseLead(trick, legal, others, seat % 2 === declarer % 2)
    : chooseFollow(trick, legal, others);
}

/**
 * Counts the unseen cards of the same suit that are higher. A card without any is a "master" below.
 */
const countHigher = (others: readonly PlayingCard[], { suit, rank }: PlayingCard): number =>
  others.filter((card) => card.suit === suit && card.rank > rank).length;

function chooseLead(
  trick: TrickHand,
  legal: readonly PlayingCard[],
  others: readonly PlayingCard[],
  declares: boolean,
): PlayingCard {
  const { trump } = trick;
  const isMaster = (card: PlayingCard) => countHigher(others, card) === 0;
  /**
   * Whether the card is at least a jack and the hand also has the next lower one, such as the queen
   * below a king. Once the king has drawn out the ace, the queen is the highest card.
   */
  const hasNext = ({ suit, rank }: PlayingCard) =>
    rank > 10 && legal.some((card) => card.suit === suit && card.rank === rank - 1);

  const trumps = legal.filter(({ suit }) => suit === trump);
  // The side that has named the trump suit leads trumps if they are high or many, so that the
  // opponents cannot trump its high cards later.
  if (declares && trumps.length > 0 && canOpponentsCut(trick, others)) {
    const top = lowestBy(trumps, ({ rank }) => -rank);
    if (isMaster(top) || hasNext(top)) return top;
    if (trumps.length > 2) return lowestBy(trumps, ({ rank }) => rank);
  }
  const plain = legal.filter(({ suit }) => suit !== trump);
  const masters = plain.filter(isMaster);
  // Prefers the suit of which most cards are still out, as it is least likely to be trumped, and in
  // that suit the highest card.
  if (masters.length > 0) {
    return lowestBy(masters, ({ suit, rank }) => -ofSuit(others, suit).length - rank / 100);
  }
  const pairs = plain.filter(hasNext);
  return pairs.length > 0 ? lowestBy(pairs, ({ rank }) => -rank) : chooseDiscard(legal, trump);
}

/**
 * Whether an opponent may still hold trumps. A player who did not follow when trumps were led has
 * none; if that is true of both opponents, only the partner can hold the rest.
 */
function canOpponentsCut(
  { trump, turn, history }: TrickHand,
  others: readonly PlayingCard[],
): boolean {
  const out = history
    .filter(({ cards }) => cards[0]!.card.suit === trump)
    .flatMap(({ cards }) => cards.filter(({ card }) => card.suit !== trump))
    .flatMap(({ seat }) => (seat % 2 === turn % 2 ? [] : [seat]));
  return others.some(({ suit }) => suit === trump) && new Set(out).size < 2;
}

function chooseFollow(
  { played, trump, turn }: TrickHand,
  legal: readonly PlayingCard[],
  others: readonly PlayingCard[],
): PlayingCard {
  const isLast = played.length === 3;
  const cards = played.map(({ card }) => card);
  const best = trickWinner(cards, trump);
  const high = cards[best]!;
  const wins = legal.filter((card) => trickWinner([...cards, card], trump) === cards.length);
  const isPartners = played[best]!.seat % 2 === turn % 2;
  // The computer does not try to beat its partner's card if that is at least a jack, or if no
  // higher card of its suit can follow.
  const isSafe = isPartners && (isLast || high.rank > 10 || countHigher(others, high) === 0);
  if (wins.length === 0 || isSafe) return chooseDiscard(legal, trump);

  const cheapest = lowestBy(wins, (card) => card.rank + (card.suit === trump ? 20 : 0));
  if (isLast || cheapest.suit !== cards[0]!.suit) return cheapest;
  // Takes the card that the fewest unseen cards can beat, and the lowest of equals: the queen if
  // the hand has both king and queen.
  const strongest = lowestBy(wins, (card) => countHigher(others, card) * 20 + card.rank);
  const isMaster = countHigher(others, strongest) === 0;
  // When following suit, the second player leaves the trick to the partner, unless they have the
  // highest card that is left in the suit.
  return isMaster || played.length === 2 ? strongest : chooseDiscard(legal, trump);
}

/**
 * Returns the card that is missed least: a low one, rather from a short suit, and a trump only if
 * there is nothing else.
 */
const chooseDiscard = (legal: readonly PlayingCard[], trump: TrickHand['trump']): PlayingCard =>
  lowestBy(legal, ({ suit, rank }) => {
    const cards = ofSuit(legal, suit);
    // Prefers to keep the low cards beside a king or a queen: while they protect it, it may still
    // take a trick.
    const isGuard = cards.some((card) => card.rank === 12 || card.rank === 13);
    return rank + cards.length / 10 + (suit === trump ? 20 : isGuard ? 4 : 0);
  });
