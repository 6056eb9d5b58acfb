import { validNumber } from '@/games/party/read-guess';

import { Refusal } from '../../refusal';
import type { OnlineGame } from '../game';
import {
  type Answers,
  answersView,
  checkPhase,
  checkRound,
  firstRound,
  nextRound,
  outcomeOf,
  revealed,
  withVote,
} from './answers';

const ROUNDS = 3;
const AWARD = 3;

type State = Answers & { question: { host: number; prompt: string; secret: number } | null };

const isGuess = (value: number | undefined): value is number =>
  Number.isInteger(value) && validNumber(value!);

/** The host asks for a number, and the others guess. */
export const numberGame: OnlineGame<State> = {
  start: ({ players }) => ({ ...firstRound(players, ROUNDS, 'prompt'), question: null }),

  act(state, move) {
    const { player, host, action } = move;
    const { type, value, prompt } = action;
    checkRound(state, move);
    if (type === 'next') return { ...nextRound(state, host, 'prompt'), question: null };
    if (type === 'set-question') {
      checkPhase(state.phase, 'prompt');
      if (!host) throw new Refusal('host_only');
      if (!prompt || !isGuess(value)) {
        throw new Refusal('invalid_question');
      }
      return { ...state, phase: 'voting', question: { host: player, prompt, secret: value } };
    }
    if (type !== 'guess') throw new Refusal('wrong_phase');
    if (host) throw new Refusal('host_cannot_guess');
    if (!isGuess(value)) throw new Refusal('invalid_choice');
    const next = withVote(state, player, value);
    const { question, votes } = next;
    const distances = votes.map((vote, seat) =>
      seat === question!.host ? Infinity : vote === null ? null : Math.abs(vote - question!.secret),
    );
    if (distances.includes(null)) return next;
    const nearest = Math.min(...(distances as number[]));
    return revealed(
      next,
      distances.map((distance) => (distance === nearest ? AWARD : 0)),
    );
  },

  view(state, player) {
    const { question, phase, round, votes } = state;
    const isOpen = phase === 'reveal' || phase === 'finished';
    return {
      ...answersView(state, player),
      required: votes.length - 1,
      ...(question && {
        question: {
          ...{ id: `number-${round}`, version: 1, prompt: question.prompt },
          ...(isOpen && { correct: question.secret }),
        },
      }),
    };
  },
  outcome: outcomeOf,
};
