/*
 * Tells components in a browser whether the user wants less movement, from one media query that
 * they all share.
 */
import { useSyncExternalStore } from 'react';

export const nativeDriver = false;

const query = window.matchMedia('(prefers-reduced-motion: reduce)');

function subscribe(listener: () => void): () => void {
  query.addEventListener('change', listener);
  return () => query.removeEventListener('change', listener);
}

export function useReducedMotion(): boolean {
  return useSyncExternalStore(subscribe, () => query.matches);
}
