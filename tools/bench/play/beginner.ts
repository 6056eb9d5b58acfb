import { SUITS, trixLadder } from '@/cards/trick';
import { TRIX_CONTRACTS, type TrixView } from '@/contracts/table/trix';
import { lowestBy, ofSuit } from '@/service/tables/computer/unseen';
import type { Choice, GameView } from '@/service/tables/game';

/** Plays by what one is told on a first evening, and sees no more than a phone shows. */
export const beginners: Partial<Record<string, (view: GameView) => Choice>> = {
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
};

type Card = TrixView['hand'][number];

/** The contract whose bad cards the hand has less of than its share, at their price. */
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

/** Leads low cards of short suits, ducks, and gives away what hurts. */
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
