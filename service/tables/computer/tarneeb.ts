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

/** What a partner brings along on average. */
const PARTNER_TRICKS = 3.7;

/** The tricks that a hand should take when that suit is trump. */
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

/** The lowest bid that the hand is good for; nobody outbids their own partner. */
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

/** How many cards of its suit can still beat a card; a master has none above it. */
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
  /** Like a king beside its queen: once it has driven out the ace, the queen is high. */
  const hasNext = ({ suit, rank }: PlayingCard) =>
    rank > 10 && legal.some((card) => card.suit === suit && card.rank === rank - 1);

  const trumps = legal.filter(({ suit }) => suit === trump);
  // Whoever has named the trump draws it, so that nobody can cut the winners that follow.
  if (declares && trumps.length > 0 && canOpponentsCut(trick, others)) {
    const top = lowestBy(trumps, ({ rank }) => -rank);
    if (isMaster(top) || hasNext(top)) return top;
    if (trumps.length > 2) return lowestBy(trumps, ({ rank }) => rank);
  }
  const plain = legal.filter(({ suit }) => suit !== trump);
  const masters = plain.filter(isMaster);
  // The more cards of the suit are still out, the less likely it is cut; the ace before the king.
  if (masters.length > 0) {
    return lowestBy(masters, ({ suit, rank }) => -ofSuit(others, suit).length - rank / 100);
  }
  const pairs = plain.filter(hasNext);
  return pairs.length > 0 ? lowestBy(pairs, ({ rank }) => -rank) : chooseDiscard(legal, trump);
}

/** Whoever once did not follow trumps has none: a partner's own are not worth drawing. */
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
  // A partner's jack is high enough: it is neither beaten nor cut.
  const isSafe = isPartners && (isLast || high.rank > 10 || countHigher(others, high) === 0);
  if (wins.length === 0 || isSafe) return chooseDiscard(legal, trump);

  const cheapest = lowestBy(wins, (card) => card.rank + (card.suit === trump ? 20 : 0));
  if (isLast || cheapest.suit !== cards[0]!.suit) return cheapest;
  // The third hand plays high to force the fourth, but the queen before the king if it has both.
  const strongest = lowestBy(wins, (card) => countHigher(others, card) * 20 + card.rank);
  const isMaster = countHigher(others, strongest) === 0;
  // The second one waits for its partner.
  return isMaster || played.length === 2 ? strongest : chooseDiscard(legal, trump);
}

/** The card that is missed least: low, from a suit that it empties; trumps only at last. */
const chooseDiscard = (legal: readonly PlayingCard[], trump: TrickHand['trump']): PlayingCard =>
  lowestBy(legal, ({ suit, rank }) => {
    const cards = ofSuit(legal, suit);
    // Kings and queens may still take a trick, as long as low cards stand before them.
    const isGuard = cards.some((card) => card.rank === 12 || card.rank === 13);
    return rank + cards.length / 10 + (suit === trump ? 20 : isGuard ? 4 : 0);
  });
