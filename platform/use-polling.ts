import { useEffect, useEffectEvent } from 'react';

import { watchForeground } from './app-state';

/** Reads again and again while the app is in the foreground; not at all when `milliseconds` is null. */
export function usePolling(milliseconds: number | null, read: () => void): void {
  const readAgain = useEffectEvent(read);
  useEffect(() => {
    if (milliseconds === null) return;
    let active = false;
    const stopWatching = watchForeground((next) => (active = next));
    const timer = setInterval(() => active && readAgain(), milliseconds);
    return () => {
      stopWatching();
      clearInterval(timer);
    };
  }, [milliseconds]);
}
