import { itemAt } from '@/cards/item-at';

import type { DominoTileData } from './tiles';

export type ChainEnd = 'left' | 'right';
export type DominoMode = 'solo' | 'teams';

/** A seat's move; `drew` is the number of tiles that it had drawn in that turn. */
export type DominoRecentEntry =
  | { seat: number; kind: 'play'; tile: number; end: ChainEnd; drew: number }
  | { seat: number; kind: 'knock'; drew: number };

type Hand = {
  players: string[];
  /** The tiles of each seat. */
  hands: DominoTileData[][];
  /** The tiles left to draw, the next one first. */
  boneyard: DominoTileData[];
  /** The chain from left to right, every tile turned to match its neighbours. */
  board: DominoTileData[];
  /** The seat to move; after the hand, the one that moved last. */
  turn: number;
  phase: 'handoff' | 'play' | 'finished';
  /** The id of the tile that must be played first; null leaves the choice to the seat that leads. */
  opening: number | null;
  /** Passes in a row since the last tile was played. */
  passes: number;
  winners: number[];
};

type LevantineTerms = {
  rules: 'levantine';
  mode: DominoMode;
  /**
   * The seats in the order of their turns. In a game of two pairs, partners sit across from each
   * other.
   */
  order: number[];
  /** The last move of every seat except the next one in turn, newest last. */
  recent: DominoRecentEntry[];
  /** How many tiles the seat to move has drawn in this turn. */
  drawn: number;
  /** Whether the hand ended because no seat could play. */
  blocked: boolean;
  last: { tile: number; end: ChainEnd } | null;
};

export type LevantineState = Hand & LevantineTerms;

/**
 * A hand by the classic rules. Online tables can still choose them; on one phone, they only remain
 * for games that were saved by an older app.
 */
export type ClassicState = Hand & { [Term in keyof LevantineTerms]?: undefined };

/**
 * One hand of domino as plain data: each action returns a new record. Players are known by their
 * seat.
 */
export type DominoState = LevantineState | ClassicState;

export function seatsInTurn(state: DominoState): number[] {
  return state.order ?? state.players.map((_, seat) => seat);
}

export function nextSeat(state: DominoState, seat: number): number {
  const order = seatsInTurn(state);
  return itemAt(order, (order.indexOf(seat) + 1) % order.length);
}

export function previousSeat(state: DominoState, seat: number): number {
  const order = seatsInTurn(state);
  return itemAt(order, (order.indexOf(seat) + order.length - 1) % order.length);
}

/**
 * Returns the side of each seat: 0 or 1 for its pair or, without pairs, the number of the seat
 * itself.
 */
export function dominoSides(state: DominoState): number[] {
  return state.players.map((_, seat) =>
    state.mode === 'teams' ? state.order.indexOf(seat) % 2 : seat,
  );
}

export function sideCount(state: DominoState): number {
  return state.mode === 'teams' ? 2 : state.players.length;
}

export function seatsOfSide(state: DominoState, side: number): number[] {
  return dominoSides(state).flatMap((own, seat) => (own === side ? [seat] : []));
}

/** Returns the side with the fewest pips in its hands; null when several sides have equally few. */
export function lightestSide(state: DominoState, pips: readonly number[]): number | null {
  const sums = Array.from({ length: sideCount(state) }, (_, side) =>
    seatsOfSide(state, side).reduce((sum, seat) => sum + itemAt(pips, seat), 0),
  );
  const lowest = Math.min(...sums);
  const side = sums.indexOf(lowest);
  return sums.lastIndexOf(lowest) === side ? side : null;
}
