import { isWhole } from '@/cards/trick/whole-numbers';
import { PROVERB_ROUND, type ProverbDeal } from '@/games/questions/dealing';
import { checkNames } from '@/games/session/names';

import { validNumber } from './read-guess';

/**
 * A game of secret answers on one phone. The state is plain data, which an action replaces but
 * never changes.
 */
export type PartyState = {
  deal?: ProverbDeal;
  mode: 'proverb' | 'number';
  /** The players who answer. In "number", the host is not one of them. */
  players: string[];
  scores: number[];
  round: number;
  rounds: number;
  turn: number;
  phase: 'host' | 'handoff' | 'answer' | 'sealed' | 'result' | 'finished';
  /** By seat: the position at which the chosen ending was shown, or the guessed number. */
  answers: number[];
  /**
   * The right answer. It is 0 until the host has entered it ("number") or it is revealed
   * ("proverb").
   */
  correct: number;
  /** The host's question; empty in "proverb". */
  prompt: string;
  /** By seat, the points earned in this round; empty until the answers are revealed. */
  awards: number[];
};

export type PartyAction =
  | { type: 'host'; prompt: string; correct: number }
  | { type: 'open' }
  | { type: 'answer'; value: number }
  /** `correct` is used only in a proverb game without a `deal`. */
  | { type: 'reveal'; correct?: number }
  | { type: 'next' };

const NUMBER_ROUNDS = 3;
const NUMBER_AWARD = 3;
export const MAX_QUESTION = 140;

/** Whether these names can play together. */
export function validPlayers(names: readonly string[]): boolean {
  try {
    checkNames(names, 2, 8);
    return true;
  } catch {
    return false;
  }
}

/** Starts a game, or fails with "invalid-players" or "invalid-deal". */
export function startParty(
  names: readonly string[],
  mode: PartyState['mode'],
  deal?: ProverbDeal,
): PartyState {
  if (!validPlayers(names)) throw new Error('invalid-players');
  if (deal && (mode !== 'proverb' || !isPossibleDeal(deal))) throw new Error('invalid-deal');
  return {
    ...(deal && { deal }),
    mode,
    players: names.map((name) => name.trim()),
    scores: names.map(() => 0),
    round: 0,
    rounds: mode === 'number' ? NUMBER_ROUNDS : (deal?.order.length ?? PROVERB_ROUND),
    ...freshRound(mode),
  };
}

function freshRound(mode: PartyState['mode']) {
  return {
    turn: 0,
    phase: mode === 'number' ? ('host' as const) : ('handoff' as const),
    answers: [],
    correct: 0,
    prompt: '',
    awards: [],
  };
}

const isPlace = (value: number) => isWhole(value, 0, 3);

function isPossibleDeal({ order, choices, keys }: ProverbDeal): boolean {
  return (
    order.length > 0 &&
    choices.length === order.length &&
    keys.length === order.length &&
    order.every((proverb) => isWhole(proverb, 0)) &&
    choices.every(
      (shown) => shown.length === 4 && [0, 1, 2, 3].every((ending) => shown.includes(ending)),
    ) &&
    keys.every(isPlace)
  );
}

const isPossibleAnswer = (mode: PartyState['mode'], value: number) =>
  mode === 'proverb' ? isPlace(value) : validNumber(value);

/** Returns the next state, or the very same one if the action does not fit. */
export function partyTransition(state: PartyState, action: PartyAction): PartyState {
  const { mode, phase, round } = state;
  switch (action.type) {
    case 'host': {
      const prompt = action.prompt.trim();
      const fits =
        isWhole(prompt.length, 1, MAX_QUESTION) && isPossibleAnswer(mode, action.correct);
      return phase === 'host' && fits
        ? { ...state, prompt, correct: action.correct, phase: 'handoff' }
        : state;
    }
    case 'open':
      return phase === 'handoff' ? { ...state, phase: 'answer' } : state;
    case 'answer':
      return phase === 'answer' && isPossibleAnswer(mode, action.value)
        ? addAnswer(state, action.value)
        : state;
    case 'reveal': {
      const right = mode === 'number' ? state.correct : (state.deal?.keys[round] ?? action.correct);
      return phase === 'sealed' && right !== undefined && isPossibleAnswer(mode, right)
        ? reveal(state, right)
        : state;
    }
    case 'next':
      if (phase !== 'result') return state;
      return round + 1 === state.rounds
        ? { ...state, phase: 'finished' }
        : { ...state, round: round + 1, ...freshRound(mode) };
  }
}

function addAnswer(state: PartyState, value: number): PartyState {
  const answers = [...state.answers, value];
  return answers.length === state.players.length
    ? { ...state, answers, phase: 'sealed' }
    : { ...state, answers, turn: state.turn + 1, phase: 'handoff' };
}

function reveal(state: PartyState, correct: number): PartyState {
  const distances = state.answers.map((answer) => Math.abs(answer - correct));
  const nearest = Math.min(...distances);
  const awards = distances.map((distance) => {
    if (state.mode === 'proverb') return distance === 0 ? 1 : 0;
    // These rules also allow fractions, and rounding can make two equally close guesses differ
    // slightly.
    return distance - nearest < 1e-9 ? NUMBER_AWARD : 0;
  });
  const scores = state.scores.map((score, seat) => score + awards[seat]);
  return { ...state, correct, awards, scores, phase: 'result' };
}
