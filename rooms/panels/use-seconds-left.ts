import { useEffect, useState } from 'react';

const TICK_MS = 100;

/** Converts milliseconds to the whole seconds that a player still has. */
export const secondsLeft = (milliseconds: number) => Math.max(0, Math.ceil(milliseconds / 1000));

/**
 * Returns the whole seconds until a moment by the service's clock, and draws the component again
 * only when they change. The phone's clock only measures the time since `serverNow` arrived, so it
 * does not matter if it is set wrong.
 */
export function useSecondsLeft(until: number, serverNow: number): number {
  const atFirst = secondsLeft(until - serverNow);
  const [count, setCount] = useState({ until, serverNow, seconds: atFirst });
  useEffect(() => {
    const base = Date.now();
    let shown = atFirst;
    const timer = setInterval(() => {
      const seconds = secondsLeft(until - serverNow - (Date.now() - base));
      if (seconds === shown) return;
      shown = seconds;
      setCount({ until, serverNow, seconds });
    }, TICK_MS);
    return () => clearInterval(timer);
  }, [until, serverNow, atFirst]);
  return count.until === until && count.serverNow === serverNow ? count.seconds : atFirst;
}
