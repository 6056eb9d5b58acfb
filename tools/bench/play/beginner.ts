import { type PlayingCard, SUITS, trixLadder } from '@/cards/trick';
import type { TarneebView } from '@/contracts/table/tarneeb';
import { TRIX_CONTRACTS, type TrixView } from '@/contracts/table/trix';
import { lowestBy, ofSuit } from '@/service/tables/computer/unseen';
import type { ComputerAction, GameView } from '@/service/tables/game';

/** Players who know only the simplest advice about a game, and see no more than a phone shows. */
export const beginners: Partial<Record<string, (view: GameView) => ComputerAction>> = {
  trix({ trix, trixDouble }) {
    const { hand, canPass, callable } = trix!;
    if (trixDouble?.open) {
      const guarded = trixDouble.mine.filter(
        ({ suit, rank }) => ofSuit(hand, suit).filter((card) => card.rank < rank).length > 2,
      );
      const choice = guarded.reduce((sum, { suit }) => sum + 2 ** SUITS.indexOf(suit), 0);
      return { type: 'trix-double', choice };
    }
    if (canPass) return { type: 'trix-pass' };
    return callable.length > 0
      ? { type: 'trix-call', choice: TRIX_CONTRACTS.indexOf(callTrix(trix!)) }
      : { type: 'trix-play', cardId: trixCard(trix!).id };
  },

  tarneeb({ tarneeb }) {
    const { phase, hand, biddable, bids, selfSeat } = tarneeb!;
    if (phase === 'playing') return { type: 'tarneeb-play', cardId: tarneebCard(tarneeb!).id };
    const tricks = SUITS.map((trump) => tarneebTricks(hand, trump));
    const most = Math.max(...tricks);
    if (phase === 'trump') return { type: 'tarneeb-trump', choice: tricks.indexOf(most) };
    const others = bids.map((bid, seat) => (seat % 2 === selfSeat % 2 ? 0 : Number(bid) || 0));
    const isOurs = Math.max(...bids.map((bid) => Number(bid) || 0)) > Math.max(...others);
    const [bid = 14] = biddable;
    return { type: 'tarneeb-bid', choice: !isOurs && most >= bid ? bid : 0 };
  },
};

type Card = TrixView['hand'][number];

/**
 * Returns the contract for which the hand has the fewest bad cards, compared with an average hand
 * and weighted by their price.
 */
function callTrix({ callable, hand }: TrixView) {
  const count = (isBad: (card: Card) => boolean) => hand.filter(isBad).length;
  const excess = {
    king: 40 * (count(({ suit, rank }) => suit === 'hearts' && rank > 12) - 0.5),
    queens: 25 * (count(({ rank }) => rank > 11) - 3),
    diamonds: 10 * (count(({ suit }) => suit === 'diamonds') - 3.25),
    tricks: 15 * (count(({ rank }) => rank > 10) - 4),
    ladder: 20 * (count(({ rank }) => rank < 4) - 2),
  };
  return lowestBy(callable, (contract) => excess[contract]);
}

/**
 * Leads low cards of short suits, avoids tricks that may cost points, and discards cards that do.
 * In the ladder, plays the card that most of the player's other cards are waiting for.
 */
function trixCard({ hand, contract, played }: TrixView): Card {
  const cards = hand.filter(({ legal }) => legal);
  if (contract === 'ladder') {
    const { JACK } = trixLadder;
    return lowestBy(cards, ({ suit, rank }) => {
      const waiting = ofSuit(hand, suit).filter(
        (own) => own.rank !== rank && (rank === JACK || own.rank > rank === rank > JACK),
      );
      return -waiting.length || (rank === 2 || rank === 14 ? -0.5 : 0);
    });
  }
  const [first] = played;
  if (!first) return lowestBy(cards, ({ suit, rank }) => rank + 2 * ofSuit(hand, suit).length);

  const hurts = ({ suit, rank }: Pick<Card, 'suit' | 'rank'>) =>
    (contract === 'king' && suit === 'hearts' && rank === 13) ||
    (contract === 'queens' && rank === 12) ||
    (contract === 'diamonds' && suit === 'diamonds');
  const { suit } = first.card;
  const top = Math.max(
    ...ofSuit(
      played.map(({ card }) => card),
      suit,
    ).map(({ rank }) => rank),
  );
  const isLast = played.length === 3;
  const isClean = contract !== 'tricks' && !played.some(({ card }) => hurts(card));
  return lowestBy(cards, (card) => {
    const price = hurts(card) ? 100 : 0;
    if (card.suit !== suit || card.rank < top) return -card.rank - price;
    if (isLast && isClean) return -card.rank + price;
    return 50 + price + (isLast ? -card.rank : card.rank);
  });
}

/**
 * Estimates a team's tricks: the hand's aces, most of its guarded kings and every trump after the
 * third, and 3.5 for the partner.
 */
function tarneebTricks(hand: readonly PlayingCard[], trump: string): number {
  const aces = hand.filter(({ rank }) => rank === 14);
  const kings = hand.filter(({ suit, rank }) => rank === 13 && ofSuit(hand, suit).length > 1);
  const long = Math.max(0, ofSuit(hand, trump).length - 3);
  return aces.length + 0.7 * kings.length + long + 3.5;
}

/**
 * Following suit, plays low as second player, and high as third if that can win. Does not beat a
 * partner's high card.
 */
function tarneebCard({ hand, played, contract, selfSeat }: TarneebView) {
  const worth = ({ suit, rank }: PlayingCard) => rank + (suit === contract!.trump ? 20 : 0);
  const cards = hand.filter(({ legal }) => legal).sort((one, other) => worth(one) - worth(other));
  const [first] = played;
  if (!first) {
    // Early in the hand, leads high trumps if this player has named them. Otherwise usually leads
    // an ace of another suit, or else a low card early and a high one later.
    const plain = cards.filter((card) => worth(card) < 20);
    const isEarly = hand.length > 9;
    if (plain.length === 0 || (isEarly && contract!.seat === selfSeat)) return cards.at(-1)!;
    return plain.find(({ rank }) => rank === 14) ?? plain.at(isEarly ? 0 : -1)!;
  }
  const { suit: led } = first.card;
  const strength = (card: PlayingCard) => (card.suit === led || worth(card) > 20 ? worth(card) : 0);
  const taken = played.map(({ card }) => strength(card));
  const top = Math.max(...taken);
  const wins = cards.filter((card) => strength(card) > top);
  const isLast = played.length === 3;
  const isPartners = taken.indexOf(top) === played.length - 2 && (isLast || top > 10);
  const follows = cards[0]!.suit === led;
  if (wins.length === 0 || isPartners || (follows && played.length === 1)) return cards[0]!;
  return follows && !isLast ? wins.at(-1)! : wins[0]!;
}
