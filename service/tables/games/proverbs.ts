/*
 * Runs the proverb game, in which players pick the ending of a proverb, with or without a clock.
 * The deal made at the start fixes the questions, the order of their options and the right places
 * for the whole game. Votes and absences both lead to scoreAnswers once the round is complete, and
 * so does the deadline in a game with speed. The state is never changed in place: each step
 * returns a new one.
 */
import type { Locale } from '@/contracts/locales';
import {
  dealProverbs,
  type Proverb,
  PROVERB_ROUND,
  type ProverbDeal,
} from '@/games/questions/dealing';
import { proverbs } from '@/games/questions/proverbs';
import { lastAsked } from '@/games/questions/question-order';
import { PROVERBS } from '@/service/proverbs/proverbs';
import { Refusal } from '@/service/refusal';
import type { Moment, OnlineGame } from '@/service/tables/game';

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

type State = AnswerState & {
  locale: Locale;
  deal: ProverbDeal;
  /**
   * Used when players answer against the clock: when the question opens, and when each answer came.
   */
  opensAt: number;
  /**
   * One entry per seat, like the votes. Zero stands there until the first vote. Old times may stay
   * in later rounds, because a time is read only for a right vote, and each vote stores its own.
   */
  times: number[];
};

const COUNTDOWN_MS = 3000;
const ANSWER_MS = 15_000;
/**
 * A right answer loses one point for each full step of this length.
 */
const POINT_MS = 1500;

/** The app's own proverbs must stay first, because stored games name proverbs by their position. */
const proverbsIn = (locale: Locale): Proverb[] => [
  ...proverbs[locale],
  ...PROVERBS[locale].map(([prompt, answer, ...wrong]) => ({
    prompt,
    answer,
    choices: [answer, ...wrong],
  })),
];

const allProverbs = {
  ar: proverbsIn('ar'),
  en: proverbsIn('en'),
  nl: proverbsIn('nl'),
  de: proverbsIn('de'),
  fr: proverbsIn('fr'),
};

/**
 * Players choose the right ending of a proverb. With `speed`, a quick right answer earns more
 * points than a slow one.
 */
export const proverbGame = (
  speed: boolean,
  // Games with `speed` use only the proverbs that the app has as well.
  bank: Record<Locale, readonly Proverb[]> = speed ? proverbs : allProverbs,
): OnlineGame<State> => ({
  start({ locale, players, asked }, { now, random }) {
    // Works with positions in the bank, not with texts, so they can be compared with the ones that
    // askedQuestions returned for earlier games.
    const recent = lastAsked([...bank[locale].keys()], asked, PROVERB_ROUND);
    return {
      ...firstRound(players, PROVERB_ROUND),
      locale,
      deal: dealProverbs(bank[locale], recent, PROVERB_ROUND, random),
      opensAt: now + COUNTDOWN_MS,
      times: players.map(() => 0),
    };
  },

  act(state, move, moment) {
    const { player, host, action } = move;
    mustBeForThisRound(state, move);
    if (action.type === 'next') {
      return { ...nextRound(state, host), opensAt: moment.now + COUNTDOWN_MS };
    }
    if (action.type !== 'vote') throw new Refusal('wrong_phase');
    if (speed && moment.now < state.opensAt) throw new Refusal('too_early');
    // The check for undefined is needed, because undefined > 3 is false and would let a missing
    // choice through.
    if (action.choice === undefined || action.choice > 3) throw new Refusal('invalid_choice');
    const voted = withVote(state, player, action.choice);
    const times = state.times.map((time, seat) => (seat === player ? moment.now : time));
    const next = { ...voted, times };
    // The last vote closes the round at once, without waiting for the deadline.
    return isComplete(next) ? scoreAnswers(next, speed) : next;
  },
  setAttendance(old, { absent }) {
    const state = { ...old, absent };
    // If the only player still missing leaves, the round is complete. The phase is checked so that
    // a round already revealed is not scored a second time.
    return state.phase === 'voting' && isComplete(state) ? scoreAnswers(state, speed) : state;
  },

  askedQuestions: ({ deal }) => deal.order,
  shownQuestion: ({ deal, round }) => deal.order[round],

  // Returns null after the reveal as well, so the deadline cannot score the round again.
  dueAt: ({ phase, opensAt }) => (speed && phase === 'voting' ? opensAt + ANSWER_MS : null),
  runDue: (state: State, _: Moment) => scoreAnswers(state, speed),

  view(state, player, serverNow) {
    const { locale, deal, round, opensAt, phase } = state;
    const place = deal.order[round]!;
    // The options follow the order of the deal: with [2, 0, 3, 1], the ending stored third is
    // shown first. The right place is added only once voting is over.
    const { prompt, choices } = bank[locale][place]!;
    const question = {
      id: `proverb-${place}`,
      version: 1,
      prompt,
      options: deal.choices[round]!.map((choice) => choices[choice]!),
      ...(phase !== 'voting' && { correct: deal.keys[round]! }),
    };
    const time = { opensAt, deadline: opensAt + ANSWER_MS, serverNow };
    return { ...answersView(state, player), question, ...(speed && { speed: time }) };
  },
  showResult,
  outcome: outcomeOf,
});

function scoreAnswers(state: State, speed: boolean): State {
  const { votes, times, opensAt, deal, round } = state;
  const points = votes.map((vote, seat) => {
    if (vote !== deal.keys[round]) return 0;
    // After 4600 ms, three full steps have passed and the answer earns 7 points. At 15,000 ms the
    // sum would be 0, but a right answer always keeps 1. A missing vote is null, matches no key
    // and earns nothing.
    return speed ? Math.max(1, 10 - Math.floor((times[seat]! - opensAt) / POINT_MS)) : 1;
  });
  return revealRound(state, points);
}
