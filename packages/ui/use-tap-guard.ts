import { useLayoutEffect, useRef } from 'react';

import { type Mishap, pauseTouches } from '@/platform/touch-pause';

/**
 * Ignores one tap too many after the page has changed. Choose the guard by what that tap would do:
 *
 * - `repeat`: press the same button again, which now asks something new. Not needed where the button
 *   disappears, moves or gets another name: the second half of a double tap is then ignored anyway.
 * - `same-answer`: give the next player the same answer. Players who go on at a normal pace are never
 *   ignored.
 * - `unread`: answer a question before the players have read it.
 * - `skip`: answer for the next player, or skip what the players have not seen yet. Players who go on
 *   at a steady pace lose one tap, and then no more.
 * - `harm`: delete, save or start something, or what else cannot be taken back.
 *
 * `step` is what determines what the page asks for, such as the phase or the turn. Leave out what the
 * user types or counts meanwhile, or quick fingers would be ignored there, too. When it becomes
 * false, null or undefined, nothing is asked any more, and the guard is the same as for `repeat`.
 */
export function useTapGuard(
  mishap: Mishap,
  step: string | number | boolean | null | undefined,
): void {
  const last = useRef(step);
  useLayoutEffect(() => {
    if (last.current === step) return;
    last.current = step;
    pauseTouches((step ?? false) === false ? 'repeat' : mishap);
  }, [mishap, step]);
}
