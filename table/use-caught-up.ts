import { startTransition, useEffect, useLayoutEffect, useState } from 'react';

import { Observable, useObservable } from '@/platform/observable';

/** How long a table may stay behind the game. */
const PATIENCE_MS = 300;

/** An observable, as React would let a state of its own wait until the small steps end. */
class Patience extends Observable<{ isOver: boolean }> {
  constructor() {
    super({ isOver: false });
  }

  /** Returns what ends the wait. */
  readonly wait = (): (() => void) => {
    const timer = setTimeout(() => this.change({ isOver: true }), PATIENCE_MS);
    return () => clearTimeout(timer);
  };

  renew(): void {
    this.change({ isOver: false });
  }
}

/**
 * What is to be drawn of the `newest` state. It is drawn in small steps, so that cards in flight
 * never wait for it. The next state starts these steps anew, and on a slow phone they would never
 * end: where the table has not caught up for a while, the newest one is drawn in one go.
 */
export function useCaughtUp<State extends object>(newest: State): State {
  const [drawn, draw] = useState(newest);
  const [patience] = useState(() => new Patience());
  const { isOver } = useObservable(patience);
  useEffect(() => startTransition(() => draw(newest)), [newest]);
  // Not by the timer itself: another state may have come before its turn to draw. Nor while
  // rendering: until the small steps end, React would go back to what was drawn before.
  useLayoutEffect(() => {
    if (!isOver) return;
    patience.renew();
    // eslint-disable-next-line react-hooks/set-state-in-effect
    draw(newest);
  }, [patience, isOver, newest]);

  const behind = drawn !== newest;
  // The wait begins anew with each drawing: a newer state may have come by then, and the table is
  // still behind.
  useEffect(() => (behind ? patience.wait() : undefined), [patience, behind, drawn]);
  return drawn;
}
