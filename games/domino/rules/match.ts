import { itemAt } from '@/cards/item-at';

import { newDomino } from './hand';
import { dominoSides, type DominoState, lightestSide, seatsInTurn, sideCount } from './state';
import { handTotal } from './tiles';

/** The points to which a match may be played. */
export const DOMINO_TARGETS = [51, 101, 151, 201] as const;
export type DominoTarget = (typeof DOMINO_TARGETS)[number];
export const DOMINO_DEFAULT_TARGET: DominoTarget = 101;
/** A match ends after this many hands, even when no side has reached the target. */
export const DOMINO_MAX_HANDS = 60;

/** How a hand ended. The side that won it takes all pips that its opponents still held. */
export type DominoHandScore = {
  end: 'out' | 'blocked';
  /** The seat that played its last tile; null after a blocked hand. */
  out: number | null;
  /** The pips that each seat still held. */
  pips: number[];
  side: number | null;
  points: number;
};

export type DominoMatch = {
  target: DominoTarget;
  hands: DominoHandScore[];
  /** The points of each side. */
  totals: number[];
};

export function scoreDominoPips(
  state: DominoState,
  out: number | null,
  pips: readonly number[],
): DominoHandScore {
  const sides = dominoSides(state);
  const side = out === null ? lightestSide(state, pips) : itemAt(sides, out);
  const points =
    side === null
      ? 0
      : pips.reduce((sum, held, seat) => (sides[seat] === side ? sum : sum + held), 0);
  return { end: out === null ? 'blocked' : 'out', out, pips: [...pips], side, points };
}

/**
 * Returns the score of a finished hand; null for an unfinished one, and under the classic rules.
 */
export function dominoHandRecord(state: DominoState): DominoHandScore | null {
  if (!state.rules || state.phase !== 'finished') return null;
  const out = state.hands.findIndex((hand) => hand.length === 0);
  return scoreDominoPips(state, out < 0 ? null : out, state.hands.map(handTotal));
}

export function newDominoMatch(state: DominoState, target: DominoTarget): DominoMatch {
  return { target, hands: [], totals: Array.from({ length: sideCount(state) }, () => 0) };
}

export function withHandScore(match: DominoMatch, score: DominoHandScore): DominoMatch {
  return {
    ...match,
    hands: [...match.hands, score],
    totals: match.totals.map((total, side) => total + (side === score.side ? score.points : 0)),
  };
}

export function scoreDominoHand(match: DominoMatch, state: DominoState): DominoMatch {
  const score = dominoHandRecord(state);
  if (!score) throw new Error('hand_not_finished');
  return withHandScore(match, score);
}

export function dominoMatchOver({ target, hands, totals }: DominoMatch): boolean {
  return hands.length >= DOMINO_MAX_HANDS || totals.some((total) => total >= target);
}

/** Returns the sides that won the match, several after a tie; none before the match is over. */
export function dominoMatchWinners(match: DominoMatch): number[] {
  if (!dominoMatchOver(match)) return [];
  const highest = Math.max(...match.totals);
  return match.totals.flatMap((total, side) => (total === highest ? [side] : []));
}

/**
 * Returns the seat that leads the next hand: the one that played its last tile or, after a blocked
 * hand, the one with the fewest pips on the winning side. Null after a tie: then the opening tile
 * decides.
 */
export function dominoLeader(
  { out, side, pips }: DominoHandScore,
  state: DominoState,
): number | null {
  if (out !== null || side === null) return out;
  return seatsInTurn(state)
    .filter((seat) => dominoSides(state)[seat] === side)
    .reduce((lightest, seat) => (itemAt(pips, seat) < itemAt(pips, lightest) ? seat : lightest));
}

export function nextDominoHand(
  state: DominoState,
  match: DominoMatch,
  random?: () => number,
): DominoState {
  const last = match.hands.at(-1);
  if (!last || !dominoHandRecord(state)) throw new Error('hand_not_finished');
  if (dominoMatchOver(match)) throw new Error('match_over');
  const { players, mode, order } = state;
  const leader = dominoLeader(last, state);
  return newDomino(players, random, { rules: 'levantine', mode, order, leader });
}
