import { itemAt } from '@/cards/item-at';
import { dealFour, type PlayingCard } from '@/cards/trick/cards';
import { handFinished, playCard, startHand, type TrickHand } from '@/cards/trick/hand';
import { isSeat, isWhole } from '@/cards/trick/whole-numbers';
import type { RandomSource } from '@/random/random-source';

import {
  bidTotalValue,
  FORTYONE_DEFAULTS,
  FORTYONE_TRICKS,
  fortyOneOutcome,
  type FortyOneRules,
  scoreFortyOneHand,
} from './score';

export type FortyOneHandResult = { bids: number[]; taken: number[]; delta: number[] };

export type FortyOneState = {
  phase: 'bidding' | 'playing' | 'hand-over' | 'finished';
  options: FortyOneRules;
  /** The hands as dealt. The cards that players still hold during play are in `trick`. */
  hands: PlayingCard[][];
  dealer: number;
  bids: (number | null)[];
  /** The seat whose turn it is to bid. During play, `trick` holds the turn. */
  turn: number;
  trick: TrickHand | null;
  scores: number[];
  lastHand: FortyOneHandResult | null;
};

/** Begins a game of forty-one. No screen plays it: the score book only uses its points. */
export function startFortyOne(
  rules: Partial<FortyOneRules> = {},
  dealer = 0,
  random?: RandomSource,
): FortyOneState {
  const options = { ...FORTYONE_DEFAULTS, ...rules };
  if (!isWhole(options.minimumBid, 0, 13)) throw new RangeError('minimumBid');
  if (!isWhole(options.minimumTotal, 0, 52)) throw new RangeError('minimumTotal');
  if (!isWhole(options.target, 1)) throw new RangeError('target');
  if (!isSeat(dealer)) throw new RangeError('dealer');
  return {
    phase: 'bidding',
    options,
    hands: dealFour(random),
    dealer,
    bids: [null, null, null, null],
    turn: (dealer + 1) % 4,
    trick: null,
    scores: [0, 0, 0, 0],
    lastHand: null,
  };
}

const bidsMade = ({ bids }: FortyOneState): number[] => bids.filter((bid) => bid !== null);

/**
 * Returns the bids that the next seat may make, from the lowest. The last seat has to bring the
 * total up to `minimumTotal`.
 */
export function biddable(state: FortyOneState): number[] {
  if (state.phase !== 'bidding') return [];
  const { options } = state;
  const made = bidsMade(state);
  return Array.from({ length: FORTYONE_TRICKS + 1 }, (_, value) => value).filter(
    (value) =>
      value >= options.minimumBid &&
      (made.length < 3 || bidTotalValue([...made, value], options) >= options.minimumTotal),
  );
}

export function bid(state: FortyOneState, seat: number, value: number): FortyOneState {
  if (seat !== state.turn || state.bids[seat] !== null || !biddable(state).includes(value)) {
    return state;
  }
  const bids = state.bids.map((earlier, index) => (index === seat ? value : earlier));
  const turn = (seat + 1) % 4;
  if (bids.includes(null)) return { ...state, bids, turn };
  const trick = startHand(state.hands, state.options.trump, turn);
  return { ...state, phase: 'playing', bids, turn, trick };
}

export function play(state: FortyOneState, card: PlayingCard): FortyOneState {
  if (state.phase !== 'playing' || !state.trick) return state;
  const trick = playCard(state.trick, card);
  if (trick === state.trick) return state;
  if (!handFinished(trick)) return { ...state, trick };

  const { options } = state;
  const { taken } = trick;
  const bids = bidsMade(state);
  const delta = scoreFortyOneHand(bids, taken, options);
  const scores = state.scores.map((score, seat) => score + itemAt(delta, seat));
  const over = options.partnership
    ? fortyOneOutcome(scores, options).done
    : Math.max(...scores) >= options.target;
  return {
    ...state,
    phase: over ? 'finished' : 'hand-over',
    trick,
    scores,
    lastHand: { bids, taken, delta },
  };
}

export function nextHand(state: FortyOneState, random?: RandomSource): FortyOneState {
  if (state.phase !== 'hand-over') return state;
  const { options, dealer, scores, lastHand } = state;
  return { ...startFortyOne(options, (dealer + 1) % 4, random), scores, lastHand };
}

/**
 * Returns the winning pair if partners play, and otherwise all seats that share the highest score.
 * Empty until the game is finished.
 */
export function fortyOneWinners({ phase, options, scores }: FortyOneState): number[] {
  if (phase !== 'finished') return [];
  if (options.partnership) return fortyOneOutcome(scores, options).winners;
  return [0, 1, 2, 3].filter((seat) => scores[seat] === Math.max(...scores));
}
