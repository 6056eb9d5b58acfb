/*
 * Runs the game in which players write answers and guess their authors. A round goes from writing
 * to guessing to reveal, or straight to reveal if there are too few answers. Answers and guesses
 * are kept by seat, with null for those not given. Each new one, like each change of attendance,
 * leads to a check whether the phase is complete. The cards exist only from the end of writing
 * until the next round begins.
 */
import { randomUUID } from 'node:crypto';

import type { Locale } from '@/contracts/locales';
import { WRITE_ROUND } from '@/games/questions/dealing';
import { pickNext } from '@/games/questions/question-order';
import { writePrompts } from '@/games/write/prompts';
import { shuffled } from '@/random/shuffled';
import { Refusal } from '@/service/refusal';
import type { Moment, OnlineGame } from '@/service/tables/game';

import {
  type AnswerState,
  countExpected,
  firstRound,
  isComplete,
  mustBeForThisRound,
  mustBeInPhase,
  nextRound,
  outcomeOf,
  revealRound,
  showResult,
} from './answers';

/** One player's answer. Neither its id nor its place in the list tells who wrote it. */
type Card = { id: string; text: string; author: number };

type State = AnswerState & {
  locale: Locale;
  /** The players' ids, by which phones name the authors. */
  ids: string[];
  /**
   * These are positions in the list of prompts for the locale, not texts, so the view needs both
   * to find the question.
   */
  prompts: number[];
  answers: (string | null)[];
  cards: Card[];
  /**
   * For each player, the ids of those whom they took for the authors of the cards that they were
   * shown.
   */
  guesses: (string[] | null)[];
};

/** Each player writes an answer, then guesses who wrote the others. */
export const writeGame: OnlineGame<State> = {
  start: ({ locale, players, asked }, { random }) => ({
    ...firstRound(players, WRITE_ROUND, 'writing'),
    locale,
    ids: players.map(({ id }) => id),
    prompts: pickNext([...writePrompts[locale].keys()], asked, WRITE_ROUND, random),
    answers: players.map(() => null),
    cards: [],
    guesses: players.map(() => null),
  }),

  act(state, move, moment) {
    const { player, host, action } = move;
    mustBeForThisRound(state, move);
    if (action.type === 'next') {
      const none = state.ids.map(() => null);
      // Answers and guesses must be emptied, or the next round would refuse every player who had
      // already given one. Both can share one array because changes are made on copies.
      return { ...nextRound(state, host, 'writing'), answers: none, cards: [], guesses: none };
    }
    if (action.type === 'answer') return addAnswer(state, player, action.text, moment);
    if (action.type === 'authors') return addGuess(state, player, action.authors);
    throw new Refusal('wrong_phase');
  },

  askedQuestions: ({ prompts }) => prompts,
  shownQuestion: ({ prompts, round }) => prompts[round],

  setAttendance: (old, { absent }, moment) => {
    // The new absences have to be in the state before the check, since a player who leaves may be
    // the last one the others were waiting for.
    const state = { ...old, absent };
    if (state.phase === 'writing') return collectAnswers(state, moment);
    return state.phase === 'guessing' ? scoreGuesses(state) : state;
  },

  view(state, player) {
    const { phase, round, rounds, scores, locale, prompts, answers, guesses, ids } = state;
    const given = phase === 'writing' ? answers : guesses;
    // Until the reveal, the authors' ids stay out of the view, or a phone would receive the
    // solution along with the cards.
    const isOpen = phase === 'reveal' || phase === 'finished';
    const place = prompts[round]!;
    return {
      phase,
      round,
      rounds,
      scores,
      required: countExpected(state, given),
      received: given.filter((one) => one !== null).length,
      submitted: given[player] !== null,
      question: { id: `write-${place}`, version: 1, prompt: writePrompts[locale][place]! },
      writing: {
        cards: shownTo(state, player).map(({ id, text, author }, at) => ({
          id,
          text,
          ...(isOpen && { authorId: ids[author]!, guessId: guesses[player]?.[at] }),
        })),
      },
    };
  },
  showResult,
  outcome: outcomeOf,
};

/**
 * Leaves out the player's own card and keeps the order of the rest. Guesses are matched to cards
 * by position, so the view, the check and the scoring must all use this same list. With cards by
 * seats 2, 0 and 1, player 0 sees those of 2 and 1, and their first guess is about seat 2.
 */
const shownTo = ({ cards }: State, player: number): Card[] =>
  cards.filter(({ author }) => author !== player);

function addAnswer(state: State, player: number, text: string | undefined, moment: Moment): State {
  mustBeInPhase(state.phase, 'writing');
  if (!text) throw new Refusal('invalid_choice');
  // An answer is final for the round: a second one is refused, not taken as a correction.
  if (state.answers[player] !== null) throw new Refusal('already_voted');
  const answers = state.answers.map((old, seat) => (seat === player ? text : old));
  return collectAnswers({ ...state, answers }, moment);
}

/** Shows the answers once no player is still writing. */
function collectAnswers(state: State, { random }: Moment): State {
  const { answers } = state;
  // A player who is absent without an answer gets no card, so four players with one missing text
  // make three cards.
  if (!isComplete(state, answers)) return state;
  const cards = answers.flatMap((text, author) =>
    text === null ? [] : [{ id: randomUUID(), text, author }],
  );
  // With at most two answers there is hardly anything to guess: each author would see at most one.
  const phase = cards.length < 3 ? 'reveal' : 'guessing';
  // The cards were made in the order of the seats, so without shuffling their places would tell
  // the authors. A direct reveal gives no points, as nothing was guessed.
  return { ...state, phase, cards: shuffled(cards, random) };
}

function addGuess(state: State, player: number, authors: string[] | undefined): State {
  mustBeInPhase(state.phase, 'guessing');
  if (state.guesses[player] !== null) throw new Refusal('already_voted');
  const { ids } = state;
  const others = ids.filter((_, seat) => seat !== player);
  // A guess must name a different player for each card shown, and never the guesser. With four
  // cards, an author names all three others. A missing list already fails the comparison of
  // lengths, so the later checks can rely on it.
  const isWhole =
    authors?.length === shownTo(state, player).length &&
    new Set(authors).size === authors.length &&
    authors.every((author) => others.includes(author));
  if (!isWhole) throw new Refusal('invalid_choice');
  const guesses = state.guesses.map((old, seat) => (seat === player ? authors : old));
  return scoreGuesses({ ...state, guesses });
}

function scoreGuesses(state: State): State {
  const { guesses, ids } = state;
  if (!isComplete(state, guesses)) return state;
  // A player who made no guess gets 0 points, since a missing entry never equals an author's id.
  const points = guesses.map((guess, seat) => {
    const right = shownTo(state, seat).filter(
      ({ author }, place) => guess?.[place] === ids[author],
    );
    return right.length;
  });
  return revealRound(state, points);
}
