import { useEffect, useState } from 'react';

/**
 * Returns the service's present time. The phone's clock only measures the time since `serverNow`
 * arrived, so it does not matter if it is set wrong.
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

/** Converts milliseconds to the whole seconds that a player still has. */
export const secondsLeft = (milliseconds: number) => Math.max(0, Math.ceil(milliseconds / 1000));
