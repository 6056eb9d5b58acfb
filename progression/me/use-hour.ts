import { useSyncExternalStore } from 'react';

import { serviceClock } from '@/account/service-clock';

const HOUR_MS = 3_600_000;

const thisHour = () => Math.floor(serviceClock.now() / HOUR_MS) * HOUR_MS;
const never = () => () => undefined;

/**
 * Returns the start of the current hour, which is exact enough to count days. It only changes when
 * the caller is drawn again.
 */
export function useHour(): number {
  return useSyncExternalStore(never, thisHour, thisHour);
}
