import { useEffect, useEffectEvent, useState } from 'react';

import { serviceClock } from '@/account/service-clock';
import { useObservable } from '@/platform/observable';

/** Runs `task` at this interval while the component is mounted. */
export function useEvery(milliseconds: number, task: () => void): void {
  const run = useEffectEvent(task);
  useEffect(() => {
    const timer = setInterval(() => run(), milliseconds);
    return () => clearInterval(timer);
  }, [milliseconds]);
}

/** Returns the time by the service's clock, and draws the component again at this interval. */
export function useNow(milliseconds: number): number {
  const { ahead } = useObservable(serviceClock);
  const [now, setNow] = useState(() => Date.now());
  useEvery(milliseconds, () => setNow(Date.now()));
  return now + ahead;
}
