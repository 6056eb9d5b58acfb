import { isWhole } from '@/cards/trick/whole-numbers';

/**
 * A game of proverbs against the clock, as plain data: `speedStep` returns a new record for each
 * action.
 */
export type SpeedState = {
  /** For each proverb, the position at which the correct ending is shown. */
  correct: number[];
  /** The positions that the player has chosen so far. */
  answers: number[];
  score: number;
  phase: 'answer' | 'feedback' | 'paused' | 'finished';
  /** The phase to which a paused game returns. */
  resume: 'answer' | 'feedback';
  /** The time left while the clock is stopped. */
  remaining: number;
  /** When the time runs out. It has a meaning only while the clock is running. */
  deadline: number;
};

/** `now` is the time on the caller's clock, in milliseconds. */
export type SpeedAction =
  | { type: 'next' | 'pause' | 'resume' | 'tick'; now: number }
  | { type: 'answer'; choice: number; now: number };

/** The time for all proverbs together. */
const SPEED_MS = 30_000;

const isChoice = (place: number) => isWhole(place, 0, 3);

export function startSpeed(correct: readonly number[], now: number): SpeedState {
  if (correct.length === 0 || !correct.every(isChoice) || !Number.isFinite(now)) {
    throw new Error('quiz');
  }
  return {
    correct: [...correct],
    answers: [],
    score: 0,
    phase: 'answer',
    resume: 'answer',
    remaining: SPEED_MS,
    deadline: now + SPEED_MS,
  };
}

export const isRunning = ({ phase }: SpeedState) => phase === 'answer' || phase === 'feedback';

export function speedRemaining(state: SpeedState, now: number): number {
  return isRunning(state) ? Math.min(Math.max(state.deadline - now, 0), SPEED_MS) : state.remaining;
}

/** Returns the new state, or the same object if the action changes nothing. */
export function speedStep(state: SpeedState, action: SpeedAction): SpeedState {
  const { phase, deadline, correct, answers } = state;
  const { now } = action;
  if (!Number.isFinite(now)) return state;
  const remaining = speedRemaining(state, now);

  if (phase === 'answer' || phase === 'feedback') {
    // The time is over, whatever the player has tapped.
    if (now >= deadline) return { ...state, phase: 'finished', remaining: 0 };
    if (action.type === 'pause') return { ...state, phase: 'paused', resume: phase, remaining };
  }
  if (phase === 'paused' && action.type === 'resume') {
    return { ...state, phase: state.resume, deadline: now + remaining };
  }
  if (phase === 'feedback' && action.type === 'next') return { ...state, phase: 'answer' };
  if (phase === 'answer' && action.type === 'answer' && isChoice(action.choice)) {
    const isRight = action.choice === correct[answers.length];
    const isLast = answers.length + 1 === correct.length;
    return {
      ...state,
      answers: [...answers, action.choice],
      score: state.score + (isRight ? 1 : 0),
      phase: isLast ? 'finished' : 'feedback',
      remaining,
    };
  }
  return state;
}
