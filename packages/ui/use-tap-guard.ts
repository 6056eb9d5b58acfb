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
 * Ignores double taps on a button that stays and then asks something new, or when the page changes
 * by itself. Not needed where the button disappears, moves or gets another name: then the app ignores
 * the second half of a double tap anyway. Pass what determines what the page asks for, such as the
 * phase or the turn. Leave out what the user types or counts meanwhile, or quick fingers would be
 * ignored there, too.
 */
export function useDoubleTapGuard(...step: (string | number | boolean | null | undefined)[]): void {
  useGuard(step.join(), 'double');
}

/**
 * Also ignores slow double taps on buttons that stay and then ask about the next player, who would
 * get the same answer. Players who go on at a normal pace are never ignored.
 */
export function useSlowDoubleTapGuard(step: string): void {
  useGuard(step, 'slow-double');
}

/**
 * Ignores a finger that goes on tapping as on the old page, until it has rested. For changes that
 * come late, and for questions that the user has to read before answering. Without a step, this only
 * guards against double taps.
 */
export function useContinuedTapGuard(step: string | false | null): void {
  useGuard(String(step), step ? 'continued' : 'double');
}

/**
 * Ignores every finger that has not rested, even after a single tap. For pages where one tap too
 * many does harm: it starts the game, removes a player, or answers the question whether to delete
 * something.
 */
export function useHastyTapGuard(step: string | boolean | null): void {
  useGuard(String(step), step ? 'hasty' : 'double');
}
