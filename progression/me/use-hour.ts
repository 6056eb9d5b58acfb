import { useSyncExternalStore } from 'react';

const HOUR_MS = 3_600_000;

const thisHour = () => Math.floor(Date.now() / HOUR_MS) * HOUR_MS;
const never = () => () => undefined;

/** The hour in which the caller is drawn: near enough to count days by. */
export function useHour(): number {
  return useSyncExternalStore(never, thisHour, thisHour);
}
