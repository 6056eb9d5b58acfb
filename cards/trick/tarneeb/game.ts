/*
 * Runs a game of tarneeb as a chain of states: bidding, naming trump, playing, and then either the
 * next hand or the end. `bid`, `nameTrump`, `play` and `nextHand` each work only in their own
 * phase and otherwise return the given state itself, so a caller can detect a refusal by identity.
 * The auction rules and the points come from the neighbouring modules, and the tricks from the
 * shared hand code.
 */
import { itemAt } from '@/cards/item-at';
import { dealFour, type PlayingCard } from '@/cards/trick/cards';
import {
  handFinished,
  playCard,
  sideTotals,
  startHand,
  type TrickHand,
  type Trump,
} from '@/cards/trick/hand';
import { isSeat, isWhole } from '@/cards/trick/whole-numbers';
import type { RandomSource } from '@/random/random-source';

import { biddableRange, highestBid, mayStillBid, nextBidder, type TarneebBid } from './auction';
import {
  scoreTarneebHand,
  type SidePoints,
  SIDES,
  sideOf,
  TARNEEB_DEFAULTS,
  TARNEEB_TRICKS,
  tarneebHandKind,
  type TarneebHandKind,
  type TarneebRules,
} from './score';

export const TARNEEB_HISTORY_LIMIT = 200;

export type TarneebContract = { seat: number; tricks: number; trump: Trump };

export type TarneebHandResult = {
  /**
   * The tricks in `taken` are counted by side, not by seat.
   */
  contract: TarneebContract;
  taken: number[];
  made: boolean;
  delta: SidePoints;
};

export type TarneebLogEntry = {
  hand: number;
  dealer: number;
  /**
   * "allPass" marks a hand without a contract, in which `bidder`, `bid`, `trump` and `taken` are
   * null and `delta` is zero.
   */
  kind: TarneebHandKind | 'allPass';
  bidder: number | null;
  bid: number | null;
  trump: Trump;
  taken: number[] | null;
  delta: SidePoints;
  scores: SidePoints;
};

export type TarneebState = {
  phase: 'bidding' | 'trump' | 'playing' | 'hand-over' | 'finished';
  options: TarneebRules;
  /** The hands as dealt. The cards that players still hold during play are in `trick`. */
  hands: PlayingCard[][];
  dealer: number;
  bids: TarneebBid[];
  /**
   * The seat that acts next. During play it repeats the turn in `trick`, and after a hand it is
   * the dealer.
   */
  turn: number;
  contract: TarneebContract | null;
  trick: TrickHand | null;
  scores: SidePoints;
  lastHand: TarneebHandResult | null;
  /**
   * The latest hands, oldest first, including those in which all players passed. Missing in a game
   * that was stored without a history.
   */
  history?: TarneebLogEntry[];
};

export const nextDealer = (dealer: number): number => (dealer + 1) % 4;

export function startTarneeb(
  rules: Partial<TarneebRules> = {},
  dealer = 0,
  random?: RandomSource,
): TarneebState {
  const options = { ...TARNEEB_DEFAULTS, ...rules };
  if (!isWhole(options.minimumBid, 1, TARNEEB_TRICKS)) throw new RangeError('minimumBid');
  if (!isWhole(options.target, 1)) throw new RangeError('target');
  if (!isSeat(dealer)) throw new RangeError('dealer');
  return {
    phase: 'bidding',
    options,
    hands: dealFour(random),
    dealer,
    bids: [null, null, null, null],
    turn: nextDealer(dealer),
    contract: null,
    trick: null,
    scores: [0, 0],
    lastHand: null,
    history: [],
  };
}

export function bid(state: TarneebState, seat: number, value: number | 'pass'): TarneebState {
  if (state.phase !== 'bidding' || seat !== state.turn || !mayStillBid(state, seat)) return state;
  if (value !== 'pass' && !biddableRange(state, seat).includes(value)) return state;

  const bids = state.bids.map((earlier, index) => (index === seat ? value : earlier));
  // `nextBidder` and `highestBid` must see the new bid, so they get this state and not the old
  // one.
  const next = { ...state, bids };
  const bidder = nextBidder(next, seat);
  if (bidder !== undefined) return { ...next, turn: bidder };

  const highest = highestBid(next);
  if (highest) return { ...next, phase: 'trump', turn: highest.seat };
  // Nobody bid, so the hand ends without play and the scores stay as they are. The phase still
  // moves to "hand-over", which lets `nextHand` pass the deal on.
  return {
    ...next,
    phase: 'hand-over',
    turn: state.dealer,
    history: appendToLog(state, {
      kind: 'allPass',
      bidder: null,
      bid: null,
      trump: null,
      taken: null,
      delta: [0, 0],
      scores: state.scores,
    }),
  };
}

/**
 * Only the winner of the auction may name trump. That seat also leads the first trick, and the
 * highest bid becomes the contract.
 */
export function nameTrump(state: TarneebState, seat: number, trump: Trump): TarneebState {
  const highest = highestBid(state);
  if (state.phase !== 'trump' || seat !== state.turn || highest?.seat !== seat) return state;
  return {
    ...state,
    phase: 'playing',
    contract: { seat, tricks: highest.tricks, trump },
    trick: startHand(state.hands, trump, seat),
  };
}

export function play(state: TarneebState, card: PlayingCard): TarneebState {
  const { contract, dealer, options } = state;
  if (state.phase !== 'playing' || !contract || !state.trick) return state;
  const trick = playCard(state.trick, card);
  // `playCard` returns the same object for a card that may not be played, so this passes the
  // refusal on.
  if (trick === state.trick) return state;
  if (!handFinished(trick)) return { ...state, trick, turn: trick.turn };

  const taken = sideTotals(trick, SIDES);
  const side = sideOf(contract.seat);
  const delta = scoreTarneebHand(contract.tricks, side, taken, options);
  // Both sides' points change by `delta`, which is worked out from the side that holds the
  // contract.
  const scores: SidePoints = [state.scores[0] + delta[0], state.scores[1] + delta[1]];
  // One side at or above the target ends the game, even if both are level.
  return {
    ...state,
    phase: Math.max(...scores) >= options.target ? 'finished' : 'hand-over',
    turn: dealer,
    trick,
    scores,
    lastHand: { contract, taken, made: itemAt(taken, side) >= contract.tricks, delta },
    history: appendToLog(state, {
      kind: tarneebHandKind(contract.tricks, side, taken),
      bidder: contract.seat,
      bid: contract.tricks,
      trump: contract.trump,
      taken,
      delta,
      scores,
    }),
  };
}

function appendToLog(
  { dealer, history = [] }: TarneebState,
  entry: Omit<TarneebLogEntry, 'hand' | 'dealer'>,
): TarneebLogEntry[] {
  // The number follows the last entry and not the length, because old entries are dropped. After
  // 200 hands the new entry is 201, and hand 1 falls out.
  const hand = (history.at(-1)?.hand ?? 0) + 1;
  return [...history, { hand, dealer, ...entry }].slice(-TARNEEB_HISTORY_LIMIT);
}

export function nextHand(state: TarneebState, random?: RandomSource): TarneebState {
  if (state.phase !== 'hand-over') return state;
  const { options, dealer, scores, lastHand, history = [] } = state;
  // `startTarneeb` begins with empty scores and history, so the kept values have to come after it.
  // A game stored without a history gets an empty one here.
  return { ...startTarneeb(options, nextDealer(dealer), random), scores, lastHand, history };
}

/**
 * Returns the winning side, or both sides when their totals are equal. Empty until the game is
 * finished.
 */
export function tarneebWinners({ phase, scores }: TarneebState): number[] {
  if (phase !== 'finished') return [];
  return [0, 1].filter((side) => scores[side] === Math.max(...scores));
}
