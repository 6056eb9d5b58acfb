import { startTransition, useEffect, useLayoutEffect, useState } from 'react';

/** How long a table may stay behind the game. */
const PATIENCE = 300;

/**
 * What is to be drawn of the `newest` state. It is drawn in small steps, so that cards in flight
 * never wait for it. The next state starts these steps anew, and on a slow phone they would never
 * end: where the table has not caught up for a while, the newest one is drawn in one go.
 */
export function useCaughtUp<State extends object>(newest: State): State {
  const [drawn, draw] = useState(newest);
  const [late, setLate] = useState(false);
  useEffect(() => startTransition(() => draw(newest)), [newest]);
  // Not by the timer itself: another state may have come before its turn to draw. Nor while
  // rendering: until the small steps end, React would go back to what was drawn before.
  useLayoutEffect(() => {
    if (!late) return;
    // eslint-disable-next-line react-hooks/set-state-in-effect
    setLate(false);
    draw(newest);
  }, [late, newest]);

  const behind = drawn !== newest;
  useEffect(() => {
    if (!behind) return;
    const timer = setTimeout(() => setLate(true), PATIENCE);
    return () => clearTimeout(timer);
  }, [behind]);
  return drawn;
}
