import { useLayoutEffect, useRef } from 'react';

import { type GuardKind, pauseTouches } from '@/platform/touch-pause';

function useGuard(name: string, step: GuardKind): void {
  const last = useRef(name);
  useLayoutEffect(() => {
    if (last.current === name) return;
    last.current = name;
    pauseTouches(step);
  }, [name, step]);
}

/**
 * Keeps the second half of a double tap from pressing what the first has brought under the finger.
 * `step` is all that decides what a page asks for: the phase, the turn, an open question. What is
 * typed, counted or turned over within a step is no part of it, and stays as quick as the fingers.
 */
export function useTapGuard(...step: (string | number | boolean | null | undefined)[]): void {
  useGuard(step.join(), 'fresh');
}

/**
 * The same where a slow line makes people tap on: such a finger has to rest before it answers this
 * step. What follows without one is like any other.
 */
export function useSlowTapGuard(step: string | false | null): void {
  useGuard(String(step), step ? 'awaited' : 'fresh');
}

/** The same where a tap too many starts the game or sends somebody away: every finger has to rest. */
export function useRiskyTapGuard(step: string | false | null): void {
  useGuard(String(step), step ? 'risky' : 'fresh');
}
