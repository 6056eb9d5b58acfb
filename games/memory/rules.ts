import { isWhole } from '@/cards/trick/whole-numbers';
import type { RandomSource } from '@/random/random-source';
import { shuffled } from '@/random/shuffled';

export const MEMORY_DECKS = ['faces', 'occasions', 'games'] as const;
export type MemoryDeck = (typeof MEMORY_DECKS)[number];

/** How many pictures each deck has. */
export const DECK_SIZES: Readonly<Record<MemoryDeck, number>> = {
  faces: 42,
  occasions: 8,
  games: 18,
};

/** How many pairs a game may have. */
export const MEMORY_SIZES = [6, 8, 10] as const;
export type MemorySize = (typeof MEMORY_SIZES)[number];

/** A game of memory as plain data: `flip` and `hideMiss` return a new record. */
export type MemoryState = {
  /** For each position on the table, the number of the card's picture in its deck. */
  cards: number[];
  deck: MemoryDeck;
  pairs: number;
  /** The positions of the cards that are face up but not matched, at most two. */
  open: number[];
  /** The positions of the matched cards, in the order in which the pairs were found. */
  matched: number[];
  /** How many times two cards have been turned up, whether they matched or not. */
  moves: number;
  /** Whether two players take turns. For a single player, `scores` and `turn` stay 0. */
  duel: boolean;
  turn: number;
  scores: [number, number];
  /** How many pairs were found since the last miss; `best` is the longest such streak. */
  streak: number;
  best: number;
};

type MemoryOptions = { duel?: boolean; deck?: MemoryDeck; pairs?: MemorySize };

export function sizesFor(deck: MemoryDeck): MemorySize[] {
  return MEMORY_SIZES.filter((pairs) => pairs <= DECK_SIZES[deck]);
}

/**
 * Deals a game; `true` instead of options means a game for two. An unknown deck or size is replaced
 * by the default, and a deck with too few pictures gives all that it has.
 */
export function createMemory(
  random?: RandomSource,
  options: MemoryOptions | boolean = {},
): MemoryState {
  const given = typeof options === 'boolean' ? { duel: options } : options;
  const duel = given.duel ?? false;
  const deck = MEMORY_DECKS.find((one) => one === given.deck) ?? 'faces';
  const pairs = MEMORY_SIZES.find((size) => size === given.pairs) ?? 6;
  const pictures = Array.from({ length: DECK_SIZES[deck] }, (_, picture) => picture);
  const chosen = shuffled(pictures, random).slice(0, pairs);
  return {
    cards: shuffled([...chosen, ...chosen], random),
    deck,
    pairs: chosen.length,
    open: [],
    matched: [],
    moves: 0,
    duel,
    turn: 0,
    scores: [0, 0],
    streak: 0,
    best: 0,
  };
}

/** Turns a card up, or returns the same object if that is not allowed now. */
export function flip(state: MemoryState, position: number): MemoryState {
  const { cards, open, matched } = state;
  const canTurn =
    isWhole(position, 0, cards.length - 1) &&
    open.length < 2 &&
    !open.includes(position) &&
    !matched.includes(position);
  if (!canTurn) return state;

  const turned = { ...state, open: [...open, position] };
  const [first] = open;
  if (first === undefined) return turned;
  const moves = state.moves + 1;
  return cards[first] === cards[position]
    ? { ...foundPair(state), open: [], matched: [...matched, first, position], moves }
    : { ...turned, moves };
}

function foundPair(state: MemoryState): MemoryState {
  const { duel, turn, scores } = state;
  const streak = state.streak + 1;
  const [first, second] = scores;
  return {
    ...state,
    streak,
    best: Math.max(state.best, streak),
    scores: duel ? (turn === 0 ? [first + 1, second] : [first, second + 1]) : scores,
  };
}

/**
 * Turns two cards that do not match face down again; in a game for two, it is then the other
 * player's turn.
 */
export function hideMiss(state: MemoryState): MemoryState {
  if (state.open.length < 2) return state;
  return { ...state, open: [], streak: 0, turn: state.duel ? 1 - state.turn : 0 };
}

export function memoryDone({ cards, matched }: MemoryState): boolean {
  return matched.length === cards.length;
}
