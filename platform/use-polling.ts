import { useEffect, useEffectEvent } from 'react';

import { watchForeground } from './app-state';

/**
 * Calls `read` at this interval while the app is in the foreground, or never if `milliseconds` is
 * null.
 */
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
