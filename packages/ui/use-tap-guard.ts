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
 * Ignores the second half of a double tap after the page has changed, so that it does not press a
 * new button under the finger. Pass what determines what the page asks for, such as the phase, the
 * turn or an open question. Leave out what the user types or counts meanwhile, or quick fingers
 * would be ignored there, too.
 */
export function useTapGuard(...step: (string | number | boolean | null | undefined)[]): void {
  useGuard(step.join(), 'fresh');
}

/**
 * Like `useTapGuard`, for changes that only move the buttons. With a keyboard, the same button can be
 * pressed again at once.
 */
export function useMovedTapGuard(step: number): void {
  useGuard(String(step), 'moved');
}

/**
 * Like `useTapGuard`, for buttons that stay and then ask about the next player, who would get the
 * same answer from a slow double tap, too. Players who go on at a normal pace are never ignored.
 */
export function useRepeatedTapGuard(step: string): void {
  useGuard(step, 'repeated');
}

/**
 * Like `useTapGuard`, for changes that a slow connection may delay. A finger that is still tapping
 * on the old page then has to rest before it can press what has appeared under it. Without a step,
 * this only guards against double taps.
 */
export function useSlowTapGuard(step: string | false | null): void {
  useGuard(String(step), step ? 'awaited' : 'fresh');
}

/**
 * Like `useTapGuard`, for pages where one tap too many does harm: it starts the game, removes a
 * player, or answers the question whether to delete something. Even after a single tap, the finger
 * has to rest before it can press the same spot again.
 */
export function useRiskyTapGuard(step: string | boolean | null): void {
  useGuard(String(step), step ? 'risky' : 'fresh');
}
