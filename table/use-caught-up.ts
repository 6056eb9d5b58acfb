import { startTransition, useEffect, useState } from 'react';

/** How long a screen may stay behind. */
const PATIENCE = 300;

/**
 * The `newest` value as it is to be drawn: in small steps, so that what moves never waits for it.
 * Whatever comes meanwhile starts these steps anew, and on a slow phone they would never end: where
 * the drawing has not caught up for a while, the newest is drawn in one go.
 */
export function useCaughtUp<Value extends object>(newest: Value): Value {
  const [drawn, draw] = useState(newest);
  const [late, setLate] = useState(false);
  if (late) {
    setLate(false);
    draw(newest);
  }
  useEffect(() => startTransition(() => draw(newest)), [newest]);

  const behind = drawn !== newest;
  useEffect(() => {
    if (!behind) return;
    const timer = setTimeout(() => setLate(true), PATIENCE);
    return () => clearTimeout(timer);
  }, [behind]);
  return drawn;
}
