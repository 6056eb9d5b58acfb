import { useEffect, useState } from 'react';

/**
 * The service's time: it goes on from `serverNow` as the phone's clock does, so a phone that is
 * set wrong changes nothing.
 */
export function useServerClock(serverNow: number, tickMs: number): number {
  const [clock, setClock] = useState({ from: serverNow, now: serverNow });
  useEffect(() => {
    const base = Date.now();
    const timer = setInterval(
      () => setClock({ from: serverNow, now: serverNow + Date.now() - base }),
      tickMs,
    );
    return () => clearInterval(timer);
  }, [serverNow, tickMs]);
  return clock.from === serverNow ? clock.now : serverNow;
}

/** Milliseconds as the whole seconds that a player still has. */
export const secondsLeft = (milliseconds: number) => Math.max(0, Math.ceil(milliseconds / 1000));
