import { useSyncExternalStore } from 'react';
import { AccessibilityInfo } from 'react-native';

/** The phone animates beside the script; a browser cannot. */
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

/** True when the user asked the device for less movement. */
export function useReducedMotion(): boolean {
  return useSyncExternalStore(subscribe, () => reduced);
}
