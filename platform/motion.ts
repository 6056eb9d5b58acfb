import { useSyncExternalStore } from 'react';
import { AccessibilityInfo } from 'react-native';

/** The phone can run animations outside of JavaScript, a browser cannot. */
export const nativeDriver = true;

let reduced = false;
const listeners = new Set<() => void>();

function settle(value: boolean): void {
  reduced = value;
  for (const listener of listeners) listener();
}

AccessibilityInfo.isReduceMotionEnabled().then(settle, () => undefined);
AccessibilityInfo.addEventListener('reduceMotionChanged', settle);

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** Returns true if the user has asked the device for less movement. */
export function useReducedMotion(): boolean {
  return useSyncExternalStore(subscribe, () => reduced);
}
