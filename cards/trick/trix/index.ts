export type { DoubledPoints, PenaltyCardTake } from './penalty-card';
export {
  contractTotal,
  PENALTY_CONTRACTS,
  PENALTY_TOTALS,
  scoreKingOfHearts,
  scoreQueens,
  scoreTakenCard,
  scoreTrixContract,
  TRIX_DEFAULTS,
} from './score';
export type { PenaltyContract, QueenTakes, TakenCard, TrixRules } from './score';
export {
  dealTrix,
  penaltiesRemaining,
  playTrix,
  startTrixHand,
  TRIX_TRICKS,
  TRIX_TRUMP,
  trickCost,
  trixHandFinished,
  type TrixHandState,
} from './hand';
export { type CardDouble, doublableCards, doubledPoints, scoreDoubledHand } from './doubling';
