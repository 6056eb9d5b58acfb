import { validNumber } from '@/games/party/read-guess';
import { Refusal } from '@/service/refusal';
import type { OnlineGame } from '@/service/tables/game';

import {
  type AnswerState,
  answersView,
  countExpected,
  firstRound,
  isComplete,
  mustBeForThisRound,
  mustBeInPhase,
  nextRound,
  outcomeOf,
  revealRound,
  showResult,
  withVote,
} from './answers';

const ROUNDS = 3;
const AWARD = 3;

type State = AnswerState & {
  question: { host: number; prompt: string; secret: number } | null;
};

const isGuess = (value: number | undefined): value is number =>
  Number.isInteger(value) && validNumber(value!);

/**
 * The host asks for a number, and all other players guess it. A player who becomes the host after
 * the question was asked guesses, too.
 */
export const numberGame: OnlineGame<State> = {
  start: ({ players }) => ({ ...firstRound(players, ROUNDS, 'prompt'), question: null }),

  act(state, move) {
    const { player, host, action } = move;
    const { type, value, prompt } = action;
    mustBeForThisRound(state, move);
    if (type === 'next') return { ...nextRound(state, host, 'prompt'), question: null };
    if (type === 'set-question') {
      mustBeInPhase(state.phase, 'prompt');
      if (!host) throw new Refusal('host_only');
      if (!prompt || !isGuess(value)) {
        throw new Refusal('invalid_question');
      }
      return { ...state, phase: 'voting', question: { host: player, prompt, secret: value } };
    }
    if (type !== 'guess') throw new Refusal('wrong_phase');
    if (player === state.question?.host) throw new Refusal('host_cannot_guess');
    if (!isGuess(value)) throw new Refusal('invalid_choice');
    return scoreGuesses(withVote(state, player, value));
  },
  setAttendance: (state, { absent }) => scoreGuesses({ ...state, absent }),

  view(state, player) {
    const { question, phase, round, votes } = state;
    const guesses = phase === 'voting' && player !== question?.host && votes[player] === null;
    const isOpen = phase === 'reveal' || phase === 'finished';
    return {
      ...answersView(state, player),
      required: countExpected(countAskerAbsent(state)),
      ...(question?.host === player && { submitted: true }),
      // Older apps take the host for the player who asked, and don't let the host guess. So players
      // who still have to guess are told that the asker is the host.
      ...(guesses && { host: question!.host }),
      ...(question && {
        question: {
          id: `number-${round}`,
          version: 1,
          prompt: question.prompt,
          askedBy: question.host,
          ...(isOpen && { correct: question.secret }),
        },
      }),
    };
  },
  showResult,
  outcome: outcomeOf,
};

function scoreGuesses(state: State): State {
  const { question, votes } = state;
  if (state.phase !== 'voting' || !isComplete(countAskerAbsent(state))) return state;
  const distances = votes.map((vote) =>
    vote === null ? Infinity : Math.abs(vote - question!.secret),
  );
  const nearest = Math.min(...distances);
  return revealRound(
    state,
    distances.map((distance) => (distance === nearest && distance < Infinity ? AWARD : 0)),
  );
}

/** Counts the asker as absent, because they know the number and don't guess. */
const countAskerAbsent = (state: State): AnswerState => ({
  ...state,
  absent: [...(state.absent ?? []), state.question?.host ?? -1],
});
