import { useEffect, useEffectEvent } from 'react';

import { watchForeground } from './app-state';
import { onTouch } from './touches';

/**
 * Calls `read` at this interval while the app is in the foreground, or never if `milliseconds` is
 * null. With `whenIdle`, each touch starts the interval anew: the answer may move what the user looks
 * at.
 */
export function usePolling(milliseconds: number | null, read: () => void, whenIdle = false): void {
  const readAgain = useEffectEvent(read);
  useEffect(() => {
    if (milliseconds === null) return;
    let active = false;
    const stopWatching = watchForeground((next) => (active = next));
    let timer: ReturnType<typeof setInterval>;
    const start = () => {
      clearInterval(timer);
      timer = setInterval(() => active && readAgain(), milliseconds);
    };
    start();
    const stopListening = whenIdle ? onTouch(start) : undefined;
    return () => {
      stopWatching();
      stopListening?.();
      clearInterval(timer);
    };
  }, [milliseconds, whenIdle]);
}
