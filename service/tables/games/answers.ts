import { isLastScored } from '@/games/kit/last-round';
import { Refusal } from '@/service/refusal';
import type { Move, Outcome } from '@/service/tables/game';

/**
 * The state of a game in which players answer a question separately, before all answers are shown.
 */
export type AnswerState = {
  round: number;
  rounds: number;
  phase: 'prompt' | 'writing' | 'guessing' | 'voting' | 'reveal' | 'finished';
  /** The number that each player has answered with, or null if they have given none. */
  votes: (number | null)[];
  scores: number[];
  /** Players who have left or are absent: the round does not wait for their answers. */
  absent?: readonly number[];
};

export const firstRound = (
  players: readonly unknown[],
  rounds: number,
  phase: AnswerState['phase'] = 'voting',
): AnswerState => ({
  round: 0,
  rounds,
  phase,
  votes: players.map(() => null),
  scores: players.map(() => 0),
});

/**
 * Refuses an action that was meant for another round, such as a late answer to the previous
 * question.
 */
export function mustBeForThisRound({ round }: Pick<AnswerState, 'round'>, { action }: Move): void {
  if (action.round !== round) throw new Refusal('stale_round');
}

export function mustBeInPhase(actual: string, ...allowed: string[]): void {
  if (!allowed.includes(actual)) throw new Refusal('wrong_phase');
}

export function withVote<State extends AnswerState>(
  state: State,
  player: number,
  vote: number,
): State {
  mustBeInPhase(state.phase, 'voting');
  if (state.votes[player] !== null) throw new Refusal('already_voted');
  return { ...state, votes: state.votes.map((old, seat) => (seat === player ? vote : old)) };
}

export const isAbsent = ({ absent }: Pick<AnswerState, 'absent'>, player: number): boolean =>
  !!absent?.includes(player);

/** Counts the players who have answered, and those who still can. */
export const countExpected = (
  state: AnswerState,
  given: readonly unknown[] = state.votes,
): number => given.filter((one, player) => one !== null || !isAbsent(state, player)).length;

export const isComplete = (state: AnswerState, given: readonly unknown[] = state.votes): boolean =>
  given.every((one, player) => one !== null || isAbsent(state, player));

export const revealRound = <State extends AnswerState>(
  state: State,
  points: readonly number[],
): State => ({
  ...state,
  phase: 'reveal',
  scores: state.scores.map((score, seat) => score + points[seat]!),
});

/** Lets the host go on to the next round, or to the end after the last one. */
export function nextRound<State extends AnswerState>(
  state: State,
  host: boolean,
  phase: AnswerState['phase'] = 'voting',
): State {
  mustBeInPhase(state.phase, 'reveal');
  if (!host) throw new Refusal('host_only');
  if (state.round + 1 === state.rounds) return { ...state, phase: 'finished' };
  return { ...state, round: state.round + 1, phase, votes: state.votes.map(() => null) };
}

export function answersView(state: AnswerState, player: number) {
  const { phase, round, rounds, scores, votes } = state;
  return {
    phase,
    round,
    rounds,
    scores,
    received: votes.filter((vote) => vote !== null).length,
    required: countExpected(state),
    submitted: votes[player] !== null,
    ...((phase === 'reveal' || phase === 'finished') && { votes }),
  };
}

export const mostPoints = (scores: readonly number[]): number[] =>
  scores.flatMap((score, seat) => (score === Math.max(...scores) ? [seat] : []));

/** The part of its state that every game with rounds has. */
type Rounds = { round: number; rounds: number; phase: string };

/** Whether all rounds are over, so that the host can only go on to the result. */
const isLastRoundOver = ({ round, rounds, phase }: Rounds): boolean =>
  round + 1 === rounds && (phase === 'reveal' || phase === 'result');

/** Shows the result if all rounds are over. Returns any other state as it is. */
export const showResult = <State extends Rounds>(state: State): State =>
  isLastRoundOver(state) ? { ...state, phase: 'finished' } : state;

/**
 * Returns the outcome as soon as the last round is scored, because the host may open the next game
 * instead of showing the result.
 */
export const outcomeOf = (
  state: Rounds & Pick<AnswerState, 'scores'> & { deadline?: number },
): Outcome | null =>
  isLastScored(state)
    ? { match: 1, scores: state.scores, winners: mostPoints(state.scores) }
    : null;
