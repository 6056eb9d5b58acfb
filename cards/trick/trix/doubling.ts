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

/** A card that was doubled during a hand, and the seat that held it. */
export type CardDouble = { card: PlayingCard; holder: number };

const allowsDoubles = (contract: PenaltyContract): boolean =>
  contract === 'king' || contract === 'queens';

/** Returns the cards that their holders may double under this contract. */
export function doublableCards(
  contract: PenaltyContract,
  cards: readonly PlayingCard[],
): PlayingCard[] {
  if (contract === 'king') return cards.filter(isKingOfHearts);
  return contract === 'queens' ? cards.filter(isQueen) : [];
}

/**
 * Returns how each card that can be doubled was taken. The trick in progress is left out, because
 * its cards are not taken yet.
 */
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

/** Returns each seat's points so far, with the doubles counted in. */
export function doubledPoints(hand: TrixHandState, doubles: readonly CardDouble[]): number[] {
  if (doubles.length === 0 || !allowsDoubles(hand.contract)) return hand.points;
  return scoreTaken(hand, takenCards(hand, doubles));
}

/** Returns each seat's points for a finished hand, with the doubles counted in. */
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
