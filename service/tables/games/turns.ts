import {
  type ChainAction,
  chainStep,
  type ChainState,
  newChainWord,
  startChain,
} from '@/games/chain/rules';
import { startTimed, type TimedAction, type TimedState, timedStep } from '@/games/timed/rules';
import { Refusal } from '@/service/refusal';
import type { Move, OnlineGame } from '@/service/tables/game';
import { TIME_TO_RETURN_MS } from '@/service/tables/presence';

import { mostPoints, outcomeOf, showResult } from './answers';
import { requireChange } from './cards';
import { hasJustTappedReady, type ReadyTap } from './ready-tap';

type Attended<State> = State & {
  /** Players who have left or are absent. */
  absent?: readonly number[];
  /**
   * Who was judging when a player last went or came back, and in which turn; missing if the judge
   * had nothing to do yet. Older services play on without changing it, so it counts only in that
   * turn.
   */
  judge?: { turn: string; seat: number };
};
type Chain = Attended<ChainState> & ReadyTap;
type Timed = Attended<TimedState> &
  ReadyTap & {
    /** The players in the order of their turns, if it differs from that of their seats. */
    order?: readonly number[];
  };

/** The greatest `round` that an action can have: all later turns of a game use it, too. */
const LAST_ROUND = 4;

/** Players take turns to recite a chain of words and add one to it. The next player judges. */
export const chainGame: OnlineGame<Chain> = {
  start: ({ players }) => startChain(players.map(({ name }) => name)),
  setAttendance: (state, { absent }) =>
    skipAbsentReciter({
      ...state,
      absent,
      judge: state.phase === 'judge' ? { turn: chainTurn(state), seat: judgeOf(state) } : undefined,
    }),
  timeIsUpAt: ({ phase, deadline }) => (phase === 'recall' ? deadline : null),
  restartClock: (state, { now }) =>
    state.phase === 'recall' ? { ...state, deadline: now + TIME_TO_RETURN_MS } : state,

  act(state, move, { now }) {
    const { type, text } = move.action;
    const referee = judgeOf(state);
    const step = (action: ChainAction) =>
      skipAbsentReciter(requireChange(state, () => chainStep(state, action)));
    switch (type) {
      case 'party-ready':
        mustBe(move, state.turn, 'not_your_turn');
        return { ...step({ type: 'start', now }), readyAt: now };
      case 'party-done':
        mustBe(move, state.turn, 'not_your_turn');
        // The first player says a single word, and may be that quick.
        if (state.words.length > 0 && hasJustTappedReady(state, now)) return state;
        return step({ type: 'recited', now });
      case 'party-wrong':
        mustBe(move, referee, 'referee_only');
        return step({ type: 'wrong' });
      case 'party-correct': {
        mustBe(move, referee, 'referee_only');
        if (newChainWord(text ?? '', state.words) === null) throw new Refusal('invalid');
        return endIfAlone(state, step({ type: 'correct', word: text! }));
      }
      case 'party-pause':
      case 'party-resume':
        if (!move.host) throw new Refusal('host_only');
        return step({ type: type === 'party-pause' ? 'pause' : 'resume', now });
      case 'party-timeout':
        if (state.phase !== 'recall') throw new Refusal('wrong_phase');
        if (now < state.deadline) throw new Refusal('too_early');
        return step({ type: 'tick', now });
      default:
        throw new Refusal('wrong_phase');
    }
  },

  view(state, player, serverNow) {
    const { phase, turn, alive, words, deadline, remaining } = state;
    const isOver = phase === 'finished';
    const names = { handoff: 'ready', recall: 'playing' } as const;
    return {
      phase: isOver ? 'finished' : 'voting',
      scores: alive.map(Number),
      party: {
        kind: 'chain',
        phase: names[phase as keyof typeof names] ?? phase,
        turn,
        alive,
        referee: judgeOf(state),
        round: 0,
        rounds: 1,
        deadline,
        remaining,
        serverNow,
        wordCount: words.length,
        // The player on turn has to know the words by heart, so their phone does not get them.
        ...((isOver || player !== turn) && { words }),
      },
    };
  },

  outcome: ({ phase, alive }) =>
    phase === 'finished'
      ? { match: 1, scores: alive.map(Number), winners: mostPoints(alive.map(Number)) }
      : null,
};

/** Returns the other players, beginning with the one after the player on turn. */
const othersOf = ({ players, turn }: Pick<ChainState, 'players' | 'turn'>): number[] =>
  players.slice(1).map((_, place) => (turn + 1 + place) % players.length);

/** Returns the first of these seats whose player is there, if any is. */
const nextPresent = (
  { absent = [] }: Attended<object>,
  seats: readonly number[],
): number | undefined => seats.find((seat) => !absent.includes(seat));

const othersIn = (state: Chain): number[] => othersOf(state).filter((seat) => state.alive[seat]);

/**
 * Gives the turn to the next player who is there and still in the game, if the one on turn is
 * absent and has not begun.
 */
function skipAbsentReciter(state: Chain): Chain {
  const { phase, turn, absent = [] } = state;
  const next = nextPresent(state, othersIn(state));
  const skips = phase === 'handoff' && absent.includes(turn) && next !== undefined;
  return skips ? { ...state, turn: next } : state;
}

/**
 * Returns which of these players judges the turn: the first who is there. A player who has begun to
 * judge goes on, even if one before them comes back.
 */
function judgeAmong(state: Attended<object>, turn: string, seats: number[]): number | undefined {
  const { judge } = state;
  const begun = judge?.turn === turn ? seats.filter((seat) => seat === judge.seat) : [];
  return nextPresent(state, [...begun, ...seats]);
}

const chainTurn = ({ turn, words }: Chain): string => `${words.length} ${turn}`;

/** Returns who judges: the next player who is there, preferably one who is still in the game. */
function judgeOf(state: Chain): number {
  const others = [...othersIn(state), ...othersOf(state)];
  return judgeAmong(state, chainTurn(state), others) ?? others[0]!;
}

/**
 * Ends the game after a right chain if all others who are still in it are absent: the player on
 * turn wins.
 */
function endIfAlone(before: Chain, after: Chain): Chain {
  if (nextPresent(before, othersIn(before)) !== undefined) return after;
  const alive = before.alive.map((_, seat) => seat === before.turn);
  return { ...after, alive, turn: before.turn, phase: 'finished' };
}

function mustBe({ player }: Move, wanted: number, refusal: Refusal['code']): void {
  if (player !== wanted) throw new Refusal(refusal);
}

/** Each player answers questions for a minute without saying yes or no. */
export const yesnoGame: OnlineGame<Timed> = {
  start: ({ players }) =>
    startTimed(
      players.map(({ name }) => name),
      'yesno',
    ),
  setAttendance: (state, { absent }) =>
    skipAbsentPlayer({
      ...state,
      absent,
      judge:
        state.phase === 'dispute'
          ? { turn: String(state.round), seat: refereeOf(state) }
          : undefined,
    }),
  timeIsUpAt: ({ phase, deadline }) => (phase === 'playing' ? deadline : null),
  restartClock: (state, { now }) =>
    state.phase === 'playing' ? { ...state, deadline: now + TIME_TO_RETURN_MS } : state,

  act(state, move, { now }) {
    const { turn, phase, deadline, round } = state;
    if (move.action.round !== Math.min(round, LAST_ROUND)) throw new Refusal('stale_round');
    const referee = refereeOf(state);
    const step = (action: TimedAction) =>
      skipAbsentPlayer(requireChange(state, () => timedStep(state, action)));
    switch (move.action.type) {
      case 'party-ready':
        mustBe(move, turn, 'not_your_turn');
        return { ...step({ type: 'start', now }), readyAt: now };
      case 'party-claim':
        if (move.player === turn) throw new Refusal('invalid_choice');
        if (phase === 'dispute') throw new Refusal('wrong_phase');
        return step({ type: 'claim', now });
      case 'party-confirm':
        mustBe(move, referee, 'referee_only');
        return step({ type: 'confirm' });
      case 'party-reject':
        mustBe(move, referee, 'referee_only');
        return step({ type: 'reject', now });
      case 'party-pause':
        if (!move.host) throw new Refusal('host_only');
        if (move.player === turn && hasJustTappedReady(state, now)) return state;
        return step({ type: 'pause', now });
      case 'party-resume':
        if (!move.host) throw new Refusal('host_only');
        return step({ type: 'resume', now });
      case 'party-next':
        if (!move.host) throw new Refusal('host_only');
        return step({ type: 'next' });
      case 'party-timeout':
        if (phase !== 'playing') throw new Refusal('wrong_phase');
        if (now < deadline) throw new Refusal('too_early');
        return step({ type: 'tick', now });
      default:
        throw new Refusal('wrong_phase');
    }
  },

  view(state, _, serverNow) {
    const { phase, turn, players, round, rounds, deadline, remaining, scores, award } = state;
    return {
      phase: phase === 'finished' ? 'finished' : 'voting',
      scores,
      round: Math.min(round, LAST_ROUND),
      rounds,
      party: {
        kind: 'yesno',
        turn,
        referee: refereeOf(state),
        round,
        rounds,
        phase: phase === 'handoff' || phase === 'prepare' ? 'ready' : phase,
        deadline,
        remaining,
        serverNow,
        wordCount: 0,
        alive: players.map(() => true),
        ...(phase === 'result' && { award }),
      },
    };
  },

  // The time of the last turn may be up, though no player has confirmed it yet.
  showResult: (state, { now }) => showResult(timedStep(state, { type: 'tick', now })),
  outcome: outcomeOf,
};

/**
 * Returns who settles a dispute. A player who is left alone does it themselves, or the dispute
 * would never end.
 */
const refereeOf = (state: Timed): number =>
  judgeAmong(state, String(state.round), othersOf(state)) ?? state.turn;

/**
 * Lets the next player who is there begin in place of an absent one, who then comes later. If all
 * players who have not had a turn yet are absent, the turn ends, unless one of them returns before
 * the next one.
 */
function skipAbsentPlayer(state: Timed): Timed {
  const { deadline, phase, round, players, order = [...players.keys()] } = state;
  const hasBegun = deadline > 0;
  if (hasBegun || phase === 'finished') return state;
  const waiting = order.slice(round);
  const next = nextPresent(state, waiting);
  if (next === undefined) return { ...state, turn: waiting[0]!, phase: 'result' };
  const later = waiting.filter((seat) => seat !== next);
  return {
    ...state,
    order: [...order.slice(0, round), next, ...later],
    turn: next,
    phase: 'handoff',
  };
}
