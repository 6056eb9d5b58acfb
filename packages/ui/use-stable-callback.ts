import { useCallback, useLayoutEffect, useRef } from 'react';

/** Returns a function that never changes, and that always calls the newest `callback`. */
export function useStableCallback<Args extends unknown[]>(callback: (...args: Args) => void) {
  const newest = useRef(callback);
  useLayoutEffect(() => {
    newest.current = callback;
  });
  return useCallback((...args: Args) => newest.current(...args), []);
}
