import { useEffect, useEffectEvent, useState } from 'react';

import { serviceClock } from '@/account/service-clock';
import { useObservable } from '@/platform/observable';

/** Does something again and again, for as long as the component is shown. */
export function useEvery(milliseconds: number, task: () => void): void {
  const run = useEffectEvent(task);
  useEffect(() => {
    const timer = setInterval(() => run(), milliseconds);
    return () => clearInterval(timer);
  }, [milliseconds]);
}

/** The time, as often as a screen needs it. */
export function useNow(milliseconds: number): number {
  const { ahead } = useObservable(serviceClock);
  const [now, setNow] = useState(() => Date.now());
  useEvery(milliseconds, () => setNow(Date.now()));
  return now + ahead;
}
