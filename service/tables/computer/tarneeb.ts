import {
  type PlayingCard,
  playable,
  type Suit,
  SUITS,
  tarneeb,
  type TrickHand,
  trickWinner,
} from '@/cards/trick';

import { lowestBy, ofSuit, unseen } from './unseen';

/** What a partner brings along on average. */
const PARTNER_TRICKS = 2.9;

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
    (has(12) && cards.length > 2 ? 0.4 : 0)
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
  const others = unseen(trick, seat);
  const isMaster = ({ suit, rank }: PlayingCard) =>
    !others.some((card) => card.suit === suit && card.rank > rank);
  return trick.played.length === 0
    ? lead(trick, legal, others, isMaster, seat % 2 === declarer % 2)
    : follow(trick, legal, isMaster, seat);
}

type Check = (card: PlayingCard) => boolean;

function lead(
  { trump }: TrickHand,
  legal: readonly PlayingCard[],
  others: readonly PlayingCard[],
  isMaster: Check,
  declares: boolean,
): PlayingCard {
  const trumps = legal.filter(({ suit }) => suit === trump);
  const enemyTrumps = others.filter(({ suit }) => suit === trump).length;
  // Whoever has named the trump draws it, so that nobody can cut the winners that follow.
  if (declares && enemyTrumps > 0 && trumps.length > 0) {
    const [top] = [...trumps].sort((one, other) => other.rank - one.rank);
    if (isMaster(top!)) return top!;
    if (trumps.length > 3) return lowestBy(trumps, ({ rank }) => rank);
  }
  const plain = legal.filter(({ suit }) => suit !== trump);
  const masters = plain.filter(isMaster);
  // The more cards of the suit are still out, the less likely it is cut.
  if (masters.length > 0) return lowestBy(masters, ({ suit }) => -ofSuit(others, suit).length);
  return lowestBy(
    plain.length > 0 ? plain : legal,
    ({ rank, suit }) =>
      // Away from kings and queens that may still win a trick when somebody else leads.
      rank + (ofSuit(legal, suit).some((card) => card.rank === 13) ? 4 : 0),
  );
}

function follow(
  trick: TrickHand,
  legal: readonly PlayingCard[],
  isMaster: Check,
  seat: number,
): PlayingCard {
  const { played, trump } = trick;
  const isLast = played.length === 3;
  const cards = played.map(({ card }) => card);
  const best = trickWinner(cards, trump);
  const led = cards[0]!.suit;
  const wins = legal.filter((card) => trickWinner([...cards, card], trump) === cards.length);
  const cheap = () => throwAway(legal, trump);

  const partnerLeads = played[best]!.seat % 2 === seat % 2;
  if (partnerLeads && (isLast || isMaster(cards[best]!))) return cheap();
  if (wins.length === 0) return cheap();
  const cheapest = lowestBy(wins, (card) => card.rank + (card.suit === trump ? 20 : 0));
  if (isLast || cheapest.suit !== led) return cheapest;
  const masters = wins.filter(isMaster);
  if (masters.length > 0) return lowestBy(masters, ({ rank }) => rank);
  // The third hand plays high to force the fourth; the second one waits for its partner.
  return played.length === 2 ? lowestBy(wins, ({ rank }) => -rank) : cheap();
}

/** The lowest card, from a suit that it empties if there is a choice; trumps only at last. */
const throwAway = (legal: readonly PlayingCard[], trump: TrickHand['trump']): PlayingCard =>
  lowestBy(
    legal,
    ({ suit, rank }) => rank + ofSuit(legal, suit).length / 10 + (suit === trump ? 20 : 0),
  );
