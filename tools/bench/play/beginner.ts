import { TRIX_CONTRACTS, type TrixView } from '@/contracts/table/trix';
import type { Choice, GameView } from '@/service/tables/game';

/** Plays by what one is told on a first evening, and sees no more than a phone shows. */
export const beginners: Partial<Record<string, (view: GameView) => Choice>> = {
  trix({ trix, trixDouble }) {
    if (trixDouble?.open) return { type: 'trix-double', choice: 0 };
    if (trix!.canPass) return { type: 'trix-pass' };
    return trix!.callable.length > 0
      ? { type: 'trix-call', choice: TRIX_CONTRACTS.indexOf(callTrix(trix!)) }
      : { type: 'trix-play', cardId: trixCard(trix!).id };
  },
};

type Card = { suit: string; rank: number };

const highest = <One extends Card>(cards: readonly One[]) =>
  cards.reduce((best, card) => (card.rank > best.rank ? card : best));
const lowest = <One extends Card>(cards: readonly One[]) =>
  cards.reduce((best, card) => (card.rank < best.rank ? card : best));

const hurts = (contract: TrixView['contract'], { suit, rank }: Card) =>
  contract === 'tricks' ||
  (contract === 'king' && suit === 'hearts' && rank === 13) ||
  (contract === 'queens' && rank === 12) ||
  (contract === 'diamonds' && suit === 'diamonds');

/** Whatever the hand holds least of; the ladder with two jacks. */
function callTrix({ callable, hand }: TrixView) {
  if (callable.includes('ladder') && hand.filter(({ rank }) => rank === 11).length > 1) {
    return 'ladder';
  }
  const bad = {
    king: (card: Card) => card.suit === 'hearts' && card.rank > 12,
    queens: ({ rank }: Card) => rank === 12,
    diamonds: ({ suit }: Card) => suit === 'diamonds',
    tricks: ({ rank }: Card) => rank > 10,
    ladder: () => true,
  };
  const usual = { king: 0.5, queens: 1, diamonds: 3.25, tricks: 4, ladder: 13 };
  const share = (contract: (typeof callable)[number]) =>
    hand.filter(bad[contract]).length / usual[contract];
  return callable.reduce((best, one) => (share(one) < share(best) ? one : best));
}

/** Ducks, gives away what hurts, and gets rid of high cards while that costs nothing. */
function trixCard({ hand, contract, played }: TrixView) {
  const cards = hand.filter(({ legal }) => legal);
  if (contract === 'ladder') {
    const leadsOn = cards.filter(({ suit, rank }) =>
      hand.some((card) => card.suit === suit && Math.abs(card.rank - rank) === 1),
    );
    return leadsOn[0] ?? cards[0]!;
  }
  const harmless = cards.filter((card) => !hurts(contract, card));
  const safe = harmless.length > 0 ? harmless : cards;
  const [first] = played;
  if (!first) return lowest(safe);
  const { suit } = first.card;
  const top = Math.max(...played.map(({ card }) => (card.suit === suit ? card.rank : 0)));
  const under = cards.filter((card) => card.suit !== suit || card.rank < top);
  const gifts = under.filter((card) => contract !== 'tricks' && hurts(contract, card));
  if (gifts.length > 0) return highest(gifts);
  const isClean = !played.some(({ card }) => hurts(contract, card));
  if (isClean && harmless.length > 0 && (played.length === 3 || hand.length > 9)) {
    return highest(harmless);
  }
  if (under.length > 0) return highest(under);
  return played.length === 3 ? highest(safe) : lowest(safe);
}
