import { useDeferredValue, useEffect, useEffectEvent } from 'react';

import { onBackKey } from './back-key';

/**
 * While `isOpen`, the back key leaves only a page that a screen has opened within itself, and not the
 * whole screen.
 */
export function useInnerBack(isOpen: boolean, leave: () => void): void {
  const leavePage = useEffectEvent(leave);
  // The newest listener for the back key is called first, and the app adds its own when the screen
  // appears. The delay makes this one the newer if the page is open from the start.
  const isListening = useDeferredValue(true, false) && isOpen;
  useEffect(() => {
    if (!isListening) return;
    return onBackKey(() => {
      leavePage();
      return true;
    });
  }, [isListening]);
}
