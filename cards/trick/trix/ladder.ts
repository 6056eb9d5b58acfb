import { itemAt } from '@/cards/item-at';
import { dealFour, type PlayingCard, sameCard, type Suit } from '@/cards/trick/cards';
import { isSeat } from '@/cards/trick/whole-numbers';
import type { RandomSource } from '@/random/random-source';

/** The number of cards in a hand. No screen uses it. */
export const LADDER_CARDS = 13;
export const JACK = 11;

export type LadderRules = {
  /** "hearts": the first card laid must be the jack of hearts. */
  openingJack: 'any' | 'hearts';
  /** The points by finishing place. A place without an entry scores nothing. */
  finishScores: readonly number[];
};

export const LADDER_DEFAULTS: LadderRules = {
  openingJack: 'any',
  finishScores: [200, 150, 100, 50],
};

/** The lowest and the highest rank laid in a suit's row. */
export type LadderRow = { low: number; high: number };

export type LadderState = {
  options: LadderRules;
  hands: PlayingCard[][];
  board: Record<Suit, LadderRow | null>;
  turn: number;
  /** The seats that have emptied their hands, in the order in which they did so. */
  out: number[];
  /** Passes since the last card was laid. */
  passes: number;
  finished: boolean;
  /**
   * How many turns have been taken, by laying a card or by passing. Missing in older games, which
   * never get this count.
   */
  turns?: number;
};

/** Deals four hands of thirteen cards. No screen uses it. */
export const dealLadder = (random?: RandomSource): PlayingCard[][] => dealFour(random);

export function startLadder(
  hands: readonly (readonly PlayingCard[])[],
  leader = 0,
  rules: Partial<LadderRules> = {},
): LadderState {
  if (hands.length !== 4) throw new RangeError('hands');
  if (!isSeat(leader)) throw new RangeError('leader');
  return {
    options: { ...LADDER_DEFAULTS, ...rules },
    hands: hands.map((hand) => [...hand]),
    board: { spades: null, hearts: null, diamonds: null, clubs: null },
    turn: leader,
    out: [],
    passes: 0,
    finished: false,
    turns: 0,
  };
}

export function fits({ board, options }: LadderState, { suit, rank }: PlayingCard): boolean {
  const row = board[suit];
  if (row) return rank === row.high + 1 || rank === row.low - 1;
  const mayOpen =
    options.openingJack === 'any' || suit === 'hearts' || Object.values(board).some(Boolean);
  return rank === JACK && mayOpen;
}

export const ladderMoves = (state: LadderState): PlayingCard[] =>
  state.finished ? [] : itemAt(state.hands, state.turn).filter((card) => fits(state, card));

/**
 * Lays a card for the seat whose turn it is. Returns `state` itself if the card may not be laid.
 */
export function layCard(state: LadderState, card: PlayingCard): LadderState {
  const held = ladderMoves(state).find((one) => sameCard(one, card));
  if (!held) return state;

  const { turn, board } = state;
  const { suit, rank } = held;
  const row = board[suit] ?? { low: rank, high: rank };
  const hands = state.hands.map((hand, seat) =>
    seat === turn ? hand.filter((one) => one !== held) : hand,
  );
  const out = itemAt(hands, turn).length === 0 ? [...state.out, turn] : state.out;
  const finished = out.length === 3;
  return {
    ...state,
    hands,
    board: { ...board, [suit]: { low: Math.min(row.low, rank), high: Math.max(row.high, rank) } },
    turn: finished ? turn : nextHolder(hands, turn),
    out,
    finished,
    passes: 0,
    ...oneTurnMore(state),
  };
}

/**
 * Passes for the seat whose turn it is. Returns `state` itself if this seat has a card that fits,
 * or if the game is finished.
 */
export function passLadder(state: LadderState): LadderState {
  const { finished, hands, turn, passes } = state;
  if (finished || ladderMoves(state).length > 0) return state;
  return { ...state, turn: nextHolder(hands, turn), passes: passes + 1, ...oneTurnMore(state) };
}

const nextHolder = (hands: PlayingCard[][], turn: number): number =>
  [1, 2, 3].map((steps) => (turn + steps) % 4).find((seat) => itemAt(hands, seat).length > 0) ??
  turn;

const oneTurnMore = ({ turns }: LadderState): Pick<LadderState, 'turns'> =>
  turns === undefined ? {} : { turns: turns + 1 };

/**
 * Returns the twos that players still hold, and who holds them. The list is empty during the first
 * four turns, and in older games, which do not count their turns.
 */
export function ladderTwos({
  hands,
  turns = 0,
}: LadderState): { seat: number; card: PlayingCard }[] {
  if (turns < 4) return [];
  return hands.flatMap((hand, seat) =>
    hand.filter((card) => card.rank === 2).map((card) => ({ seat, card })),
  );
}

export const finishOrder = ({ finished, out }: LadderState): number[] =>
  finished ? completeOrder(out) : [];

export const ladderScores = (state: LadderState): number[] =>
  state.finished ? scoreLadderFinish(finishOrder(state), state.options.finishScores) : [0, 0, 0, 0];

export function scoreLadderFinish(
  order: readonly number[],
  finishScores: readonly number[] = LADDER_DEFAULTS.finishScores,
): number[] {
  checkOrder(order, 4);
  return [0, 1, 2, 3].map((seat) => finishScores[order.indexOf(seat)] ?? 0);
}

/** Returns the whole finishing order: the first three seats to go out, and the one that is left. */
export function completeOrder(order: readonly number[]): number[] {
  checkOrder(order, 3);
  return [...order, ...[0, 1, 2, 3].filter((seat) => !order.includes(seat))];
}

function checkOrder(order: readonly number[], length: number): void {
  const seats = new Set(order.filter(isSeat));
  if (order.length !== length || seats.size !== length) throw new RangeError('order');
}
