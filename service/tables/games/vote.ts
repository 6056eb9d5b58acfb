/*
 * Runs the voting game online in both its modes, from picking the questions to scoring them. The
 * start stores the questions' texts in the state, so a running game keeps its wording. Votes and
 * changes of attendance both lead to countVotes, which reveals the round once the votes are
 * complete. The host's next then moves on to another round.
 */
import type { Locale } from '@/contracts/locales';
import { defaultPack } from '@/games/packs/packs';
import { pickNext } from '@/games/questions/question-order';
import { deckOf } from '@/games/vote/deck';
import { majorityPoint, votesFor } from '@/games/vote/rules';
import { twoChoices } from '@/games/vote/two-choices';
import { twoCopy } from '@/games/vote/two-copy';
import { Refusal } from '@/service/refusal';
import type { OnlineGame } from '@/service/tables/game';

import {
  type AnswerState,
  answersView,
  firstRound,
  isComplete,
  mustBeForThisRound,
  nextRound,
  outcomeOf,
  revealRound,
  showResult,
  withVote,
} from './answers';

const ROUNDS = 5;

type Prompt = { id: string; version: number; prompt: string; options?: string[] };

type State = AnswerState & {
  prompts: Prompt[];
  /** The positions of the questions in their list; games that older services began have none. */
  places?: number[];
};

/**
 * Players vote on each question, each on their own phone: in "who" for a player, in "two" for one
 * of two options.
 */
export const voteGame = (mode: 'who' | 'two'): OnlineGame<State> => ({
  start({ players, locale, options, asked }, { random }) {
    const chosen = { voteGame: mode, voteLevel: options.level ?? 1 };
    const deck = deckOf(chosen, defaultPack(), locale, []);
    const places = pickNext(deck, asked, ROUNDS, random);
    const prompts = places.map((place) => promptAt(place, mode, locale));
    return { ...firstRound(players, ROUNDS), places, prompts };
  },
  askedQuestions: ({ places = [] }) => places,
  shownQuestion: ({ places = [], round }) => places[round],

  act(state, move) {
    const { player, host, action } = move;
    mustBeForThisRound(state, move);
    if (action.type === 'next') return nextRound(state, host);
    if (action.type !== 'vote') throw new Refusal('wrong_phase');
    // In "who" a choice is a seat, so four players allow 0 to 3; in "two" it is 0 or 1.
    const choices = mode === 'who' ? state.votes.length : 2;
    if (action.choice === undefined || action.choice >= choices) {
      throw new Refusal('invalid_choice');
    }
    return countVotes(withVote(state, player, action.choice), mode);
  },
  // The round may have been waiting only for a player who has now left, so the votes are counted
  // again.
  setAttendance: (state, { absent }) => countVotes({ ...state, absent }, mode),

  view: (state, player) => ({
    ...answersView(state, player),
    ...(state.prompts[state.round] && { question: state.prompts[state.round] }),
  }),
  showResult,
  outcome: outcomeOf,
});

function countVotes(state: State, mode: 'who' | 'two'): State {
  // Outside the voting phase nothing is counted, or a player who leaves during the reveal would
  // cause the round to be scored again.
  if (state.phase !== 'voting' || !isComplete(state)) return state;
  // A missing vote becomes -1, which stands for no player and no option.
  const votes = state.votes.map((vote) => vote ?? -1);
  const points = mode === 'who' ? votesFor : majorityPoint;
  // Each seat's points depend on the votes of all, so the list is filled up first: 1, 1 and a
  // missing vote become [1, 1, -1].
  return revealRound(
    state,
    votes.map((_, seat) => points(votes, seat)),
  );
}

function promptAt(place: number, mode: 'who' | 'two', locale: Locale): Prompt {
  if (mode === 'who') {
    const { id, text } = defaultPack().questions[place]!;
    return { id, version: 1, prompt: text[locale] };
  }
  const options = [...twoChoices[locale][place]!];
  // These options have no id of their own, so place 7 becomes "two-7". Reordering the list would
  // give known ids to other options.
  return { id: `two-${place}`, version: 1, prompt: twoCopy[locale].prompt, options };
}
