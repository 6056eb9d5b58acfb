import { defaultPack } from '@/games/packs/packs';
import { roomOrder } from '@/games/party/question-order';
import { majorityPoint, votesFor } from '@/games/vote/rules';

import { Refusal } from '../../refusal';
import type { OnlineGame, Setup } from '../game';
import {
  type Answers,
  answersView,
  checkRound,
  firstRound,
  nextRound,
  outcomeOf,
  revealed,
  withVote,
} from './answers';

const ROUNDS = 5;

type Prompt = { id: string; version: number; prompt: string };

type State = Answers & { prompts: Prompt[] };

/** Everybody votes on a phone of their own. */
export const voteGame = (mode: 'who' | 'two'): OnlineGame<State> => ({
  start: (setup) => ({
    ...firstRound(setup.players, ROUNDS),
    // The phones choose the pairs of "this or that" by the table's code.
    prompts: mode === 'who' ? promptsFor(setup) : [],
  }),

  act(state, move) {
    const { player, host, action } = move;
    checkRound(state, move);
    if (action.type === 'next') return nextRound(state, host);
    if (action.type !== 'vote') throw new Refusal('wrong_phase');
    const choices = mode === 'who' ? state.votes.length : 2;
    if (action.choice === undefined || action.choice >= choices) {
      throw new Refusal('invalid_choice');
    }
    const next = withVote(state, player, action.choice);
    if (next.votes.includes(null)) return next;
    const cast = next.votes as number[];
    return revealed(
      next,
      cast.map((_, seat) => (mode === 'who' ? votesFor(cast, seat) : majorityPoint(cast, seat))),
    );
  },

  view: (state, player) => ({
    ...answersView(state, player),
    ...(state.prompts[state.round] && { question: state.prompts[state.round] }),
  }),
  outcome: outcomeOf,
});

function promptsFor({ code, locale, options }: Setup): Prompt[] {
  const questions = defaultPack().questions.filter(({ level }) => level === (options.level ?? 1));
  return roomOrder(code, questions.length)
    .slice(0, ROUNDS)
    .map((place) => questions[place]!)
    .map(({ id, text }) => ({ id, version: 1, prompt: text[locale] }));
}
