import { privateStore } from '@/platform/private-store';

import { SeenIntros } from './seen-intros';
import {
  introLength,
  type IntroRoom,
  introStartable,
  introSteps,
  type IntroStep,
} from './timeline';

export type IntroRun = {
  /** When the intro began. */
  at: number;
  steps: readonly IntroStep[];
  /** Whether the intro was played to its end, or skipped. */
  done: boolean;
};

/**
 * The intro of each table, by room code. A table gets at most one while the app runs, whichever
 * game is played there.
 */
export const introRuns = new Map<string, IntroRun>();

const { seenSoFar, countSeen } = new SeenIntros(() => privateStore('table-intro'));

/**
 * How long after its planned end an interrupted intro can still be resumed, in milliseconds. It
 * then ends at once.
 */
const RESUMABLE_MS = 600;

const isRunning = ({ at, steps, done }: IntroRun, now = Date.now()): boolean =>
  !done && now - at < introLength(steps) + RESUMABLE_MS;

/** How far an intro has come, in milliseconds. */
export const elapsedOf = ({ at, steps }: IntroRun, now = Date.now()): number =>
  Math.min(introLength(steps), Math.max(0, now - at));

/**
 * Starts the intro of a fresh table, or resumes one that is still running; null if there is none to
 * play.
 */
export function openIntro(room: IntroRoom, reduced: boolean): IntroRun | null {
  if (!introRuns.has(room.code) && introStartable(room)) {
    const steps = introSteps(room.game, seenSoFar(), reduced);
    introRuns.set(room.code, { at: Date.now(), steps, done: false });
    void countSeen();
  }
  const run = introRuns.get(room.code);
  return run && isRunning(run) ? run : null;
}

export function endIntro(code: string): void {
  const run = introRuns.get(code);
  if (run) run.done = true;
}
