import { itemAt } from '@/cards/item-at';
import { type PlayingCard } from '@/cards/trick/cards';
import { isSeat, isWhole } from '@/cards/trick/whole-numbers';
import { TRIX_CONTRACTS, type TrixContract } from '@/contracts/table/trix';

export { isPenaltyContract } from './score';
export { TRIX_CONTRACTS };

export const CONTRACTS_PER_KINGDOM = 5;
export const KINGDOMS = 4;

/** Seats 0 and 2 play against seats 1 and 3. */
export const TRIX_SIDES = [
  [0, 2],
  [1, 3],
] as const;

type Sides = readonly (readonly number[])[];

export type KingdomEntry = { king: number; contract: TrixContract; points: number[] };

export type KingdomState = {
  /** The seat that is king now and calls the contracts. */
  king: number;
  /** The contracts that each seat still has to call as king. */
  remaining: TrixContract[][];
  /** The contract that is being played, or null until the king has called one. */
  current: TrixContract | null;
  scores: number[];
  history: KingdomEntry[];
  finished: boolean;
};

/**
 * "sum": the side with the higher total wins. "worstLoses": the side of the player with the lowest
 * score loses, and the totals decide only if both sides have the same lowest score.
 */
export type TeamScoring = 'sum' | 'worstLoses';

export type TeamOutcome = {
  totals: number[];
  winner: 0 | 1 | null;
  tie: boolean;
  places: number[];
};

export function startKingdom(firstKing = 0): KingdomState {
  if (!isSeat(firstKing)) throw new RangeError('firstKing');
  return {
    king: firstKing,
    remaining: [0, 1, 2, 3].map(() => [...TRIX_CONTRACTS]),
    current: null,
    scores: [0, 0, 0, 0],
    history: [],
    finished: false,
  };
}

/** Returns the seat that holds the seven of hearts, which is the first king. */
export function sevenOfHearts(hands: readonly (readonly PlayingCard[])[]): number {
  const seat = hands.findIndex((hand) =>
    hand.some((card) => card.suit === 'hearts' && card.rank === 7),
  );
  if (seat < 0) throw new RangeError('hands');
  return seat;
}

export const callable = ({ finished, current, remaining, king }: KingdomState): TrixContract[] =>
  finished || current ? [] : [...itemAt(remaining, king)];

export function callContract(
  state: KingdomState,
  seat: number,
  contract: TrixContract,
): KingdomState {
  if (seat !== state.king || !callable(state).includes(contract)) return state;
  return { ...state, current: contract };
}

/**
 * Adds the points of the contract that was played. When the king has called all their contracts,
 * the next seat becomes king, unless the game is over.
 */
export function settle(state: KingdomState, points: readonly number[]): KingdomState {
  const { king, current } = state;
  if (state.finished || !current) return state;
  const remaining = state.remaining.map((contracts, seat) =>
    seat === king ? contracts.filter((contract) => contract !== current) : contracts,
  );
  const finished = remaining.every((contracts) => contracts.length === 0);
  return {
    king: finished || itemAt(remaining, king).length > 0 ? king : (king + 1) % 4,
    remaining,
    current: null,
    scores: state.scores.map((score, seat) => score + (points[seat] ?? 0)),
    history: [...state.history, { king, contract: current, points: [...points] }],
    finished,
  };
}

export const contractsLeft = ({ remaining }: KingdomState): number => remaining.flat().length;

/** Returns the king of the contract number `index` of a game, from 0 to 19. No screen uses it. */
export function kingOf(index: number, firstKing = 0): number {
  if (!isWhole(index, 0, KINGDOMS * CONTRACTS_PER_KINGDOM - 1)) throw new RangeError('contract');
  if (!isSeat(firstKing)) throw new RangeError('firstKing');
  return (firstKing + Math.floor(index / CONTRACTS_PER_KINGDOM)) % 4;
}

export const kingdomWinners = ({ finished, scores }: KingdomState): number[] =>
  finished ? [0, 1, 2, 3].filter((seat) => scores[seat] === Math.max(...scores)) : [];

/** Returns the pair that a seat belongs to. No screen uses it. */
export const trixSideOf = (seat: number): number => seat % 2;

export const partnerScores = (scores: readonly number[], sides: Sides = TRIX_SIDES): number[] =>
  sides.map((side) => side.reduce((total, seat) => total + (scores[seat] ?? 0), 0));

/**
 * Returns the seats of the side with the higher total, or all four when the totals are equal. Empty
 * until the game is finished.
 */
export function partnerWinners(state: KingdomState, sides: Sides = TRIX_SIDES): number[] {
  if (!state.finished) return [];
  const { winner } = teamOutcome(state.scores, sides);
  return winner === null
    ? sides.flat().sort((one, other) => one - other)
    : [...itemAt(sides, winner)];
}

export function teamOutcome(
  scores: readonly number[],
  sides: Sides = TRIX_SIDES,
  mode: TeamScoring = 'sum',
): TeamOutcome {
  const totals = partnerScores(scores, sides);
  const worst = sides.map((side) => Math.min(...side.map((seat) => scores[seat] ?? 0)));
  const winner = (mode === 'worstLoses' ? higher(worst) : null) ?? higher(totals);
  return {
    totals,
    winner,
    tie: winner === null,
    places: [0, 1, 2, 3].map((seat) =>
      winner === null || itemAt(sides, winner).includes(seat) ? 1 : 2,
    ),
  };
}

function higher([one = 0, other = 0]: number[]): 0 | 1 | null {
  if (one === other) return null;
  return one > other ? 0 : 1;
}
