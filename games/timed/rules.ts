import { isWhole } from '@/cards/trick/whole-numbers';
import { checkNames } from '@/games/session/names';

export type TimedMode = 'charades' | 'yesno' | 'banned';

/**
 * A game of turns against the clock, as plain data: `timedStep` returns a new record for each
 * action.
 */
export type TimedState = {
  mode: TimedMode;
  /** The names of the two teams or, in "yesno", of the players. */
  players: string[];
  scores: number[];
  round: number;
  rounds: number;
  turn: number;
  phase: 'prepare' | 'handoff' | 'playing' | 'paused' | 'dispute' | 'result' | 'finished';
  /** When the time of the turn runs out. It has a meaning only while the clock is running. */
  deadline: number;
  /** The time left while the clock is stopped. */
  remaining: number;
  /** The points that the current turn has earned; 0 until it has ended. */
  award: number;
  /** The title to act out in charades, chosen by the other team. */
  secret: string;
};

/** `now` is the time on the caller's clock, in milliseconds. */
export type TimedAction =
  | { type: 'prepare'; secret: string }
  | {
      type: 'start' | 'tick' | 'pause' | 'resume' | 'claim' | 'reject' | 'correct' | 'skip';
      now: number;
    }
  | { type: 'confirm' | 'next' };

export const TIMED_TURN_MS = 60_000;
export const MAX_SECRET = 80;

/** Starts a game, or fails with "players" if the names are not valid. */
export function startTimed(names: readonly string[], mode: TimedMode): TimedState {
  const teams = mode !== 'yesno';
  const players = checkNames(names, 2, teams ? 2 : 8);
  return {
    mode,
    players,
    scores: players.map(() => 0),
    round: 0,
    rounds: players.length * (teams ? 2 : 1),
    turn: 0,
    ...freshTurn(mode),
  };
}

function freshTurn(mode: TimedMode) {
  return {
    phase: mode === 'charades' ? ('prepare' as const) : ('handoff' as const),
    deadline: 0,
    remaining: TIMED_TURN_MS,
    award: 0,
    secret: '',
  };
}

export function timedRemaining({ phase, deadline, remaining }: TimedState, now: number): number {
  return phase === 'playing' ? Math.min(Math.max(0, deadline - now), TIMED_TURN_MS) : remaining;
}

/** Returns the new state, or the same object if the action changes nothing. */
export function timedStep(state: TimedState, action: TimedAction): TimedState {
  const { mode, phase, deadline } = state;
  if ('now' in action) {
    if (!Number.isFinite(action.now)) return state;
    if (phase === 'playing' && action.now >= deadline) {
      // The time is over, whatever the players have tapped.
      return endTurn({ ...state, remaining: 0 }, mode === 'yesno' ? TIMED_TURN_MS / 1000 : 0);
    }
  }
  switch (action.type) {
    case 'prepare': {
      const secret = action.secret.trim();
      const fits = phase === 'prepare' && isWhole(secret.length, 1, MAX_SECRET);
      return fits ? { ...state, secret, phase: 'handoff' } : state;
    }
    case 'start':
      return phase === 'handoff' ? runClock(state, action.now) : state;
    case 'pause':
      return phase === 'playing' ? { ...stopClock(state, action.now), phase: 'paused' } : state;
    case 'resume':
      return phase === 'paused' ? runClock(state, action.now) : state;
    case 'claim':
      return phase === 'playing' && mode !== 'charades'
        ? { ...stopClock(state, action.now), phase: 'dispute' }
        : state;
    case 'reject':
      return phase === 'dispute' ? runClock(state, action.now) : state;
    case 'confirm': {
      const survived = Math.floor((TIMED_TURN_MS - state.remaining) / 1000);
      return phase === 'dispute' ? endTurn(state, mode === 'yesno' ? survived : 0) : state;
    }
    case 'correct':
    case 'skip':
      return phase === 'playing' && mode !== 'yesno'
        ? endTurn(stopClock(state, action.now), action.type === 'correct' ? 1 : 0)
        : state;
    case 'next':
      return phase === 'result' ? nextTurn(state) : state;
    case 'tick':
      return state;
  }
}

function runClock(state: TimedState, now: number): TimedState {
  return { ...state, phase: 'playing', deadline: now + state.remaining };
}

function stopClock(state: TimedState, now: number): TimedState {
  return { ...state, remaining: timedRemaining(state, now) };
}

function endTurn(state: TimedState, award: number): TimedState {
  const scores = state.scores.map((score, seat) => (seat === state.turn ? score + award : score));
  return { ...state, scores, award, phase: 'result' };
}

function nextTurn(state: TimedState): TimedState {
  const { mode, players, round, rounds, turn } = state;
  if (round + 1 === rounds) return { ...state, phase: 'finished' };
  return { ...state, round: round + 1, turn: (turn + 1) % players.length, ...freshTurn(mode) };
}
