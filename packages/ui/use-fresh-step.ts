import { useLayoutEffect, useRef } from 'react';

import { pauseTouches } from '@/platform/touch-pause';

/**
 * Keeps the second half of a double tap from pressing what the first has brought under the finger.
 * `step` is all that decides what a page asks for: the phase, the turn, an open question. What is
 * typed, counted or turned over within a step is no part of it, and stays as quick as the fingers.
 */
export function useFreshStep(...step: (string | number | boolean | null | undefined)[]): void {
  const name = step.join();
  const last = useRef(name);
  useLayoutEffect(() => {
    if (last.current === name) return;
    last.current = name;
    pauseTouches();
  }, [name]);
}
