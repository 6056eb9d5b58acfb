import { startTransition, useEffect, useLayoutEffect, useState } from 'react';

import { Observable, useObservable } from '@/platform/observable';

/** How long the table on screen may lag behind the game. */
const PATIENCE_MS = 300;

/**
 * Tells when the table has lagged for too long. It is an observable and not React state, which
 * would only change after the running transition.
 */
class Patience extends Observable<{ isOver: boolean }> {
  constructor() {
    super({ isOver: false });
  }

  /** Starts the wait, and returns a function that cancels it. */
  readonly wait = (): (() => void) => {
    const timer = setTimeout(() => this.change({ isOver: true }), PATIENCE_MS);
    return () => clearTimeout(timer);
  };

  renew(): void {
    this.change({ isOver: false });
  }
}

/**
 * Returns the state to draw. React draws the `newest` one as a transition, in small steps, so that
 * cards in flight never wait for it. Each new state restarts the transition, which on a slow phone
 * would never end: a table that has lagged for `PATIENCE_MS` is drawn at once.
 */
export function useCaughtUp<State extends object>(newest: State): State {
  const [drawn, draw] = useState(newest);
  const [patience] = useState(() => new Patience());
  const { isOver } = useObservable(patience);
  useEffect(() => startTransition(() => draw(newest)), [newest]);
  // Must be an effect. A call in the timer could draw a state that is out of date by then, and a
  // call while rendering would be undone until the transition ends.
  useLayoutEffect(() => {
    if (!isOver) return;
    patience.renew();
    // eslint-disable-next-line react-hooks/set-state-in-effect
    draw(newest);
  }, [patience, isOver, newest]);

  const behind = drawn !== newest;
  // The wait starts again after each drawing: if a newer state has arrived meanwhile, the table
  // still lags behind.
  useEffect(() => (behind ? patience.wait() : undefined), [patience, behind, drawn]);
  return drawn;
}
