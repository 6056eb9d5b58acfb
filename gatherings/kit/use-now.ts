import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';

import { serviceClock } from '@/account/service-clock';

/** How much later than the clock a component may show a new time. */
const DELAY_MS = 5000;
const MINUTE_MS = 60_000;

/** Runs `task` at this interval while the component is mounted; never if `milliseconds` is null. */
export function useInterval(milliseconds: number | null, task: () => void): void {
  const run = useEffectEvent(task);
  useEffect(() => {
    if (milliseconds === null) return;
    const timer = setInterval(() => run(), milliseconds);
    return () => clearInterval(timer);
  }, [milliseconds]);
}

const thisMinute = () => Math.floor(serviceClock.now() / MINUTE_MS) * MINUTE_MS;

/**
 * Returns the time by the service's clock, rounded down to the minute. The component is drawn again
 * only with the next minute: what it shows does not depend on seconds.
 */
export function useNow(): number {
  return useSyncExternalStore(followClock, thisMinute, thisMinute);
}

function followClock(listener: () => void): () => void {
  const timer = setInterval(listener, DELAY_MS);
  const stopFollowing = serviceClock.subscribe(listener);
  return () => {
    clearInterval(timer);
    stopFollowing();
  };
}
