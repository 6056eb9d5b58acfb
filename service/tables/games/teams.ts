import type { Locale } from '@/contracts/locales';
import { pickNext } from '@/games/questions/question-order';
import { forbiddenWords } from '@/games/timed/forbidden-words';
import { startTimed, type TimedAction, type TimedState, timedStep } from '@/games/timed/rules';
import { Refusal } from '@/service/refusal';
import type { OnlineGame } from '@/service/tables/game';
import { TIME_TO_RETURN_MS } from '@/service/tables/presence';

import { isAbsent, outcomeOf, showResult } from './answers';
import { requireChange } from './cards';
import { hasJustTappedReady, type ReadyTap } from './ready-tap';

type Mode = 'charades' | 'banned';

type State = ReadyTap & {
  locale: Locale;
  /** The team of each player. */
  teams: (0 | 1)[];
  /** The turns of the two teams: as many as there are players. */
  timed: TimedState;
  /** Players who have left or are absent: others of their team act and judge for them. */
  absent?: readonly number[];
  /** The roles as they were when a player last went or came back. */
  roles?: Roles;
  /**
   * The cards with forbidden words, as positions in `forbiddenWords`, in the order in which they
   * are drawn.
   */
  deck: number[];
};

/**
 * Who acts and who may judge in one round. Older services play on without changing this record, so
 * it counts only in its own round.
 */
type Roles = { round: number; actor: number; judges: readonly number[] };

const LAST_ROUND = 4;

/** Two teams take turns: one player acts or explains, and one of the other team judges. */
export const teamGame = (mode: Mode): OnlineGame<State> => ({
  start({ locale, teams, asked }, { random }) {
    const timed = startTimed(['0', '1'], mode);
    const cards = mode === 'banned' ? [...forbiddenWords[locale].keys()] : [];
    return {
      locale,
      teams: [...teams],
      timed: { ...timed, rounds: teams.length },
      deck: pickNext(cards, asked, teams.length, random),
    };
  },

  askedQuestions: ({ deck }) => deck,
  shownQuestion: ({ deck, timed }) => deck[timed.round],

  setAttendance: (state, { absent }) => noteRoles({ ...noteRoles(state), absent }),

  act(state, { player, host, action }, { now }) {
    const { timed } = state;
    const { actor, judges } = rolesIn(state);
    if (action.round !== Math.min(timed.round, LAST_ROUND)) throw new Refusal('stale_round');
    const step = (next: TimedAction): State => ({
      ...state,
      timed: requireChange(timed, () => timedStep(timed, next)),
    });
    const judge = (next: TimedAction) => {
      if (!judges.includes(player)) throw new Refusal('referee_only');
      return step(next);
    };
    const act = (next: TimedAction) => {
      if (player !== actor) throw new Refusal('not_your_turn');
      return step(next);
    };
    const rule = (next: TimedAction) => {
      if (!host) throw new Refusal('host_only');
      return step(next);
    };
    const isSecondTap = player === actor && hasJustTappedReady(state, now);
    switch (action.type) {
      case 'team-prepare':
        return judge({ type: 'prepare', secret: action.text ?? '' });
      case 'team-ready':
        return { ...act({ type: 'start', now }), readyAt: now };
      case 'team-skip':
        return isSecondTap ? state : act({ type: 'skip', now });
      case 'team-correct':
        return judge({ type: 'correct', now });
      case 'team-claim':
        return judge({ type: 'claim', now });
      case 'team-confirm':
        return judge({ type: 'confirm' });
      case 'team-reject':
        return judge({ type: 'reject', now });
      case 'team-pause':
        return isSecondTap ? state : rule({ type: 'pause', now });
      case 'team-resume':
        return rule({ type: 'resume', now });
      case 'team-next':
        return rule({ type: 'next' });
      default:
        throw new Refusal('wrong_phase');
    }
  },

  // The service ends a turn whose time is up, because phones have no action for it.
  dueAt: ({ timed }) => (timed.phase === 'playing' ? timed.deadline : null),
  runDue: (state, { now }) => ({ ...state, timed: timedStep(state.timed, { type: 'tick', now }) }),
  restartClock: (state, { now }) =>
    state.timed.phase === 'playing'
      ? { ...state, timed: { ...state.timed, deadline: now + TIME_TO_RETURN_MS } }
      : state,

  view(state, player, serverNow) {
    const { timed, teams } = state;
    const { phase, round, rounds, deadline, remaining, scores, turn, award } = timed;
    const { actor, judges } = rolesIn(state);
    const card = cardOf(state);
    const isJudge = judges.includes(player);
    const maySee = player === actor || isJudge || phase === 'result';
    return {
      phase: phase === 'finished' ? 'finished' : 'voting',
      round: Math.min(round, LAST_ROUND),
      rounds,
      scores: teams.map((team) => scores[team]!),
      teamGame: {
        kind: mode,
        actor,
        // Apps know only one judge, so each of them is told that it is they.
        referee: isJudge ? player : (judges.find((seat) => !isAbsent(state, seat)) ?? judges[0]!),
        round,
        rounds,
        scores,
        deadline,
        remaining,
        serverNow,
        phase: phase === 'handoff' ? 'ready' : phase,
        activeTeam: turn as 0 | 1,
        ...(maySee && card.length > 0 && { card }),
        ...(phase === 'result' && { award }),
      },
    };
  },

  showResult: (state) => ({ ...state, timed: showResult(state.timed) }),
  outcome: ({ timed, teams }) =>
    outcomeOf({ ...timed, scores: teams.map((team) => timed.scores[team]!) }),
});

const noteRoles = (state: State): State => ({ ...state, roles: rolesIn(state) });

/**
 * Returns who acts and who judges. In each team, the players take turns at both, and absent ones
 * are skipped. If an absent player comes back before there is a card, they still get to act. After
 * that, the player who has stood in keeps the role for the round, because they know the card.
 */
function rolesIn(state: State): Roles {
  const { timed, teams, roles } = state;
  const { round, turn, phase } = timed;
  const isThere = (seat: number) => !isAbsent(state, seat);
  const nextOf = (team: number): number => {
    const members = teams.flatMap((own, seat) => (own === team ? [seat] : []));
    const place = Math.floor(round / 2);
    const order = [...members.slice(place), ...members.slice(0, place)];
    return order.find(isThere) ?? order[0]!;
  };
  const { actor, judges } = roles?.round === round ? roles : { actor: nextOf(turn), judges: [] };
  // Once the clock runs, the turn also ends without the actor. The others of the team have been
  // guessing by then, so none of them may see the card.
  const canChange = phase === 'prepare' || (phase === 'handoff' && !isThere(actor));
  return {
    round,
    actor: canChange ? nextOf(turn) : actor,
    // When a judge comes back, the player who has stood in may still judge: they may be typing the
    // title.
    judges: [...new Set([...judges, nextOf(1 - turn)])],
  };
}

function cardOf({ timed, deck, locale }: State): string[] {
  if (timed.mode === 'banned') return [...forbiddenWords[locale][deck[timed.round]!]!];
  return timed.secret ? [timed.secret] : [];
}
