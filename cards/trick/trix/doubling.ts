import { itemAt } from '@/cards/item-at';
import { type PlayingCard, sameCard } from '@/cards/trick/cards';

import { isKingOfHearts, isQueen, trixHandFinished, type TrixHandState } from './hand';
import {
  PENALTY_TOTALS,
  type PenaltyContract,
  scoreTakenCard,
  sumPoints,
  type TakenCard,
} from './score';

/** One double made during a hand, by the seat that held the card. */
export type CardDouble = { card: PlayingCard; holder: number };

const allowsDoubles = (contract: PenaltyContract): boolean =>
  contract === 'king' || contract === 'queens';

/** The cards that their holder may double under this contract. */
export function doublableCards(
  contract: PenaltyContract,
  cards: readonly PlayingCard[],
): PlayingCard[] {
  if (contract === 'king') return cards.filter(isKingOfHearts);
  return contract === 'queens' ? cards.filter(isQueen) : [];
}

/** Cards of the trick in progress are not taken yet. */
function takenCards(hand: TrixHandState, doubles: readonly CardDouble[]): TakenCard[] {
  return hand.trick.history.flatMap(({ winner, cards }) => {
    const inTrick = cards.map((one) => one.card);
    return doublableCards(hand.contract, inTrick).map((card) => ({
      takenBy: winner,
      holder: doubles.find((double) => sameCard(double.card, card))?.holder ?? null,
      ledBy: itemAt(cards, 0).seat,
    }));
  });
}

const scoreTaken = ({ contract, options }: TrixHandState, taken: TakenCard[]): number[] =>
  sumPoints(taken.map((card) => scoreTakenCard(contract, card, options)));

/** The points so far. */
export function doubledPoints(hand: TrixHandState, doubles: readonly CardDouble[]): number[] {
  if (doubles.length === 0 || !allowsDoubles(hand.contract)) return hand.points;
  return scoreTaken(hand, takenCards(hand, doubles));
}

/** The points of a finished hand. */
export function scoreDoubledHand(hand: TrixHandState, doubles: readonly CardDouble[]): number[] {
  const { contract, points } = hand;
  if (!allowsDoubles(contract)) return points;
  if (!trixHandFinished(hand)) throw new RangeError('unfinished');
  const taken = takenCards(hand, doubles);
  if (taken.length < PENALTY_TOTALS[contract]) {
    throw new RangeError(contract === 'king' ? 'unfinished' : 'queens');
  }
  return scoreTaken(hand, taken);
}
