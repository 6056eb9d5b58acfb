import { itemAt } from '@/cards/item-at';
import { dealFour, type PlayingCard } from '@/cards/trick/cards';
import { playCard, startHand, type TrickHand } from '@/cards/trick/hand';
import type { RandomSource } from '@/random/random-source';

import {
  isPenaltyContract,
  type PenaltyContract,
  penaltyOf,
  TRIX_DEFAULTS,
  type TrixRules,
} from './score';

export const TRIX_TRICKS = 13;
export const TRIX_TRUMP = null;

export type TrixHandState = {
  contract: PenaltyContract;
  options: TrixRules;
  trick: TrickHand;
  /** Each seat's points so far, without doubles. */
  points: number[];
};

export const dealTrix = (random?: RandomSource): PlayingCard[][] => dealFour(random);

export const isKingOfHearts = (card: PlayingCard): boolean =>
  card.suit === 'hearts' && card.rank === 13;
export const isQueen = (card: PlayingCard): boolean => card.rank === 12;

/**
 * Whether a card costs points under each contract. Under "tricks" every card does, and four cards
 * together make one penalty.
 */
const costsPoints: Record<PenaltyContract, (card: PlayingCard) => boolean> = {
  king: isKingOfHearts,
  queens: isQueen,
  diamonds: (card) => card.suit === 'diamonds',
  tricks: () => true,
};

function penaltiesIn(contract: PenaltyContract, cards: readonly PlayingCard[]): number {
  const count = cards.filter(costsPoints[contract]).length;
  return contract === 'tricks' ? Math.ceil(count / 4) : count;
}

/** Returns the points that a finished trick with these cards costs the seat that takes it. */
export function trickCost(
  contract: PenaltyContract,
  cards: readonly PlayingCard[],
  rules: TrixRules = TRIX_DEFAULTS,
): number {
  const penalties = penaltiesIn(contract, cards);
  return penalties === 0 ? 0 : penalties * penaltyOf(contract, rules);
}

export function penaltiesRemaining({ contract, trick }: TrixHandState): number {
  return penaltiesIn(contract, [...trick.hands.flat(), ...trick.played.map((one) => one.card)]);
}

/**
 * Whether the hand is over. It ends as soon as no card that costs points is left, even if players
 * still hold other cards.
 */
export function trixHandFinished({ contract, trick }: TrixHandState): boolean {
  const cost = costsPoints[contract];
  return (
    !trick.hands.some((hand) => hand.some(cost)) && !trick.played.some((one) => cost(one.card))
  );
}

export function startTrixHand(
  contract: PenaltyContract,
  hands: readonly (readonly PlayingCard[])[],
  leader = 0,
  rules: Partial<TrixRules> = {},
): TrixHandState {
  if (!isPenaltyContract(contract)) throw new RangeError('contract');
  const trick = startHand(hands, TRIX_TRUMP, leader);
  return { contract, options: { ...TRIX_DEFAULTS, ...rules }, trick, points: [0, 0, 0, 0] };
}

export function playTrix(hand: TrixHandState, card: PlayingCard): TrixHandState {
  if (trixHandFinished(hand)) return hand;
  const trick = playCard(hand.trick, card);
  if (trick === hand.trick) return hand;
  if (trick.played.length > 0) return { ...hand, trick };

  const { winner, cards } = itemAt(trick.history, trick.history.length - 1);
  const cost = trickCost(
    hand.contract,
    cards.map((one) => one.card),
    hand.options,
  );
  const points = hand.points.map((total, seat) => (seat === winner ? total + cost : total));
  return { ...hand, trick, points };
}
