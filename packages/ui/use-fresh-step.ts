import { useLayoutEffect, useRef } from 'react';

import { pauseTouches } from '@/platform/touch-pause';

function useStep(name: string, toRest: boolean): void {
  const last = useRef(name);
  useLayoutEffect(() => {
    if (last.current === name) return;
    last.current = name;
    pauseTouches(toRest);
  }, [name, toRest]);
}

/**
 * Keeps the second half of a double tap from pressing what the first has brought under the finger.
 * `step` is all that decides what a page asks for: the phase, the turn, an open question. What is
 * typed, counted or turned over within a step is no part of it, and stays as quick as the fingers.
 */
export function useFreshStep(...step: (string | number | boolean | null | undefined)[]): void {
  useStep(step.join(), false);
}

/**
 * The same where a slow line makes people tap on, or where a tap too many sends somebody away: such a
 * finger has to rest before it answers this step. What follows without one is like any other.
 */
export function useAwaitedStep(step: string | false | null): void {
  useStep(String(step), Boolean(step));
}
