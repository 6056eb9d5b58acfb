import type { PlayingCard } from '@/cards/trick/cards';
import {
  isPenaltyContract,
  type PenaltyContract,
  penaltyOf,
  TRIX_DEFAULTS,
} from '@/cards/trick/trix/score';
import type { TrixContract } from '@/contracts/table/trix';
import type { Taken, TakenMark } from '@/table/seat/seat-model';
import { CONTRACT_IDS } from '@/words/trick-words';

type Costs = { king: number; queen: number; diamond: number };

/** What a card costs its taker; null when it costs nothing by itself. */
export function trixCost(
  contract: TrixContract | null,
  { suit, rank }: PlayingCard,
  costs: Costs,
): number | null {
  if (contract === 'king' && suit === 'hearts' && rank === 13) return costs.king;
  if (contract === 'queens' && rank === 12) return costs.queen;
  if (contract === 'diamonds' && suit === 'diamonds') return costs.diamond;
  return null;
}

const MARKS: Record<PenaltyContract, TakenMark> = {
  king: 'king',
  queens: 'queen',
  diamonds: 'diamond',
  tricks: 'trick',
};

/**
 * Works out from a seat's points what it has taken in a contract. Null if it has taken nothing, or
 * when the points do not tell.
 */
export function penaltyTaken(
  contract: TrixContract | null,
  points: number,
  doubled = false,
): Taken | null {
  if (points >= 0 || contract === null || !isPenaltyContract(contract)) return null;
  if (contract === 'king') return { mark: 'king', count: 1 };
  // A doubled queen costs twice as much, so the points may mean one queen or two.
  if (contract === 'queens' && doubled) return null;
  const count = points / penaltyOf(contract, TRIX_DEFAULTS);
  return Number.isInteger(count) ? { mark: MARKS[contract], count } : null;
}

export type KingdomStep = 'done' | 'current' | 'open';

/**
 * Tells which of the five contracts a king has played, is playing or still has to play; null without
 * a log. The king is the player who calls the contracts.
 */
export function kingdomProgress(
  log: readonly { king: number; contract: TrixContract }[] | undefined,
  king: number,
  current: TrixContract | null,
): Record<TrixContract, KingdomStep> | null {
  if (!log) return null;
  const played = log.filter((entry) => entry.king === king).map(({ contract }) => contract);
  const step = (contract: TrixContract): KingdomStep =>
    contract === current ? 'current' : played.includes(contract) ? 'done' : 'open';
  return Object.fromEntries(CONTRACT_IDS.map((id) => [id, step(id)])) as Record<
    TrixContract,
    KingdomStep
  >;
}
