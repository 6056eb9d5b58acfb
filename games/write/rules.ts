import { isWhole } from '@/cards/trick/whole-numbers';
import { WRITE_ROUND } from '@/games/questions/dealing';
import { checkNames } from '@/games/session/names';
import type { RandomSource } from '@/random/random-source';
import { shuffled } from '@/random/shuffled';

/**
 * A writing game as plain data: `writeStep` returns a new record for each action. Players are
 * identified by their seat.
 */
export type WriteState = {
  players: string[];
  /** Counted from 0. */
  round: number;
  phase: 'write-handoff' | 'write' | 'guess-handoff' | 'guess' | 'result' | 'finished';
  turn: number;
  /** By seat, beginning with the first; players who have not written yet are missing. */
  answers: string[];
  /** The seats in the order in which their answers are shown; empty until all have written. */
  order: number[];
  /** By seat: the authors that the player named for the answers shown to them. */
  guesses: number[][];
  /** By seat, the points earned in this round; empty until all players have guessed. */
  awards: number[];
  scores: number[];
};

export type WriteAction =
  | { type: 'open' }
  /**
   * With the last answer, the caller can set the `order` in which the answers are shown. Without
   * it, they are shuffled.
   */
  | { type: 'write'; answer: string; order?: readonly number[] }
  | { type: 'guess'; authors: readonly number[] }
  | { type: 'next' };

export const WRITE_SEATS = { min: 3, max: 8 };
export const MAX_ANSWER = 120;

/** Starts a game, or fails with "players" if the names are not valid. */
export function startWrite(names: readonly string[]): WriteState {
  const players = checkNames(names, WRITE_SEATS.min, WRITE_SEATS.max);
  return { players, round: 0, ...freshRound, scores: players.map(() => 0) };
}

const freshRound = {
  phase: 'write-handoff' as const,
  turn: 0,
  answers: [],
  order: [],
  guesses: [],
  awards: [],
};

export function shuffleAuthors(length: number, random?: RandomSource): number[] {
  return shuffled(
    Array.from({ length }, (_, seat) => seat),
    random,
  );
}

/** Returns the authors of the answers that a player is shown: all answers except their own. */
export function authorsShownTo(order: readonly number[], seat: number): number[] {
  return order.filter((author) => author !== seat);
}

/** Whether `list` contains exactly `count` different seats of a table with this many `players`. */
export function areSeats(list: readonly number[], count: number, players: number): boolean {
  return (
    list.length === count &&
    new Set(list).size === count &&
    list.every((seat) => isWhole(seat, 0, players - 1))
  );
}

/** Returns the new state, or the same object if the action is not allowed now. */
export function writeStep(state: WriteState, action: WriteAction): WriteState {
  const { phase } = state;
  switch (action.type) {
    case 'open':
      if (phase === 'write-handoff') return { ...state, phase: 'write' };
      return phase === 'guess-handoff' ? { ...state, phase: 'guess' } : state;
    case 'write':
      return phase === 'write' ? addAnswer(state, action.answer.trim(), action.order) : state;
    case 'guess':
      return phase === 'guess' ? addGuess(state, action.authors) : state;
    case 'next':
      if (phase !== 'result') return state;
      return state.round + 1 === WRITE_ROUND
        ? { ...state, phase: 'finished' }
        : { ...state, round: state.round + 1, ...freshRound };
  }
}

function addAnswer(state: WriteState, answer: string, given?: readonly number[]): WriteState {
  if (!isWhole(answer.length, 1, MAX_ANSWER)) return state;
  const count = state.players.length;
  const answers = [...state.answers, answer];
  if (answers.length < count) {
    return { ...state, answers, turn: state.turn + 1, phase: 'write-handoff' };
  }
  const order = given ? [...given] : shuffleAuthors(count);
  return areSeats(order, count, count)
    ? { ...state, answers, order, turn: 0, phase: 'guess-handoff' }
    : state;
}

function addGuess(state: WriteState, authors: readonly number[]): WriteState {
  const { players, turn, order } = state;
  const count = players.length;
  if (!areSeats(authors, count - 1, count) || authors.includes(turn)) return state;
  const guesses = [...state.guesses, [...authors]];
  if (guesses.length < count) {
    return { ...state, guesses, turn: turn + 1, phase: 'guess-handoff' };
  }
  const awards = guesses.map((guess, seat) => {
    const shown = authorsShownTo(order, seat);
    return guess.filter((author, place) => author === shown[place]).length;
  });
  const scores = state.scores.map((score, seat) => score + awards[seat]);
  return { ...state, guesses, awards, scores, phase: 'result' };
}
