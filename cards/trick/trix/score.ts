import { itemAt } from '@/cards/item-at';
import { isPlainRecord } from '@/cards/kernel';
import { SUITS, type Suit } from '@/cards/trick/cards';
import { isWhole } from '@/cards/trick/whole-numbers';
import type { TrixContract } from '@/contracts/table/trix';

import { LADDER_DEFAULTS } from './ladder';
import { type DoubledPoints, type PenaltyCardTake, scoreCard } from './penalty-card';

export const PENALTY_CONTRACTS = ['king', 'queens', 'diamonds', 'tricks'] as const;
export type PenaltyContract = (typeof PENALTY_CONTRACTS)[number];

/** How many penalties each contract gives in one hand. */
export const PENALTY_TOTALS: Record<PenaltyContract, number> = {
  king: 1,
  queens: 4,
  diamonds: 13,
  tricks: 13,
};

export type TrixRules = {
  kingPenalty: number;
  queenPenalty: number;
  diamondPenalty: number;
  trickPenalty: number;
  /** If missing, the taker pays double, and the other seat gains as much as one penalty costs. */
  doubledKing?: DoubledPoints;
  doubledQueen?: DoubledPoints;
};

export const TRIX_DEFAULTS: TrixRules = {
  kingPenalty: -75,
  queenPenalty: -25,
  diamondPenalty: -10,
  trickPenalty: -15,
};

/** Who took a card, who had doubled it (null if not doubled), and who led the trick. */
export type TakenCard = { takenBy: number; holder: number | null; ledBy: number | null };

export type QueenTakes = Record<Suit, PenaltyCardTake>;

export const isPenaltyContract = (contract: string): contract is PenaltyContract =>
  (PENALTY_CONTRACTS as readonly string[]).includes(contract);

export function penaltyOf(contract: PenaltyContract, rules: TrixRules): number {
  if (!isPenaltyContract(contract)) throw new RangeError('contract');
  const penalties: Record<PenaltyContract, number> = {
    king: rules.kingPenalty,
    queens: rules.queenPenalty,
    diamonds: rules.diamondPenalty,
    tricks: rules.trickPenalty,
  };
  return penalties[contract];
}

export function scoreTrixContract(
  contract: PenaltyContract,
  counts: readonly number[],
  rules: TrixRules = TRIX_DEFAULTS,
): number[] {
  const penalty = penaltyOf(contract, rules);
  const units = counts.reduce((total, count) => total + count, 0);
  if (!counts.every((count) => isWhole(count, 0)) || units !== PENALTY_TOTALS[contract]) {
    throw new RangeError('counts');
  }
  return counts.map((count) => (count === 0 ? 0 : count * penalty));
}

export const scoreKingOfHearts = (
  take: PenaltyCardTake,
  rules: TrixRules = TRIX_DEFAULTS,
): number[] => scoreCard(take, rules.kingPenalty, rules.doubledKing);

/**
 * Returns the points for the four queens, from how many each seat took or from how each queen was
 * taken. Only the latter can include doubles.
 */
export function scoreQueens(
  queens: readonly number[] | QueenTakes,
  rules: TrixRules = TRIX_DEFAULTS,
): number[] {
  if (isCounts(queens)) return scoreTrixContract('queens', queens, rules);
  const takes = SUITS.map((suit) => queens[suit]);
  if (!takes.every(isPlainRecord)) throw new RangeError('queens');
  return sumPoints(takes.map((take) => scoreCard(take, rules.queenPenalty, rules.doubledQueen)));
}

const isCounts = (queens: readonly number[] | QueenTakes): queens is readonly number[] =>
  Array.isArray(queens);

export const sumPoints = (scores: readonly number[][]): number[] =>
  [0, 1, 2, 3].map((seat) => scores.reduce((total, points) => total + itemAt(points, seat), 0));

/** A contract other than "king" scores the card as a queen. */
export function scoreTakenCard(
  contract: PenaltyContract,
  taken: TakenCard,
  rules: TrixRules = TRIX_DEFAULTS,
): number[] {
  return contract === 'king'
    ? scoreKingOfHearts(takeOf(taken), rules)
    : scoreCard(takeOf(taken), rules.queenPenalty, rules.doubledQueen);
}

const takeOf = ({ takenBy, holder, ledBy }: TakenCard): PenaltyCardTake => ({
  takenBy,
  doubled: holder === null ? null : { holder, ledBy: holder === takenBy ? ledBy : null },
});

/** Returns the sum of the points that a contract gives to all seats. */
export function contractTotal(
  contract: TrixContract,
  rules: TrixRules = TRIX_DEFAULTS,
  finishScores: readonly number[] = LADDER_DEFAULTS.finishScores,
): number {
  if (contract === 'ladder') return finishScores.reduce((total, score) => total + score, 0);
  return penaltyOf(contract, rules) * PENALTY_TOTALS[contract];
}
