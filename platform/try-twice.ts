import { DiskFull } from './disk-full';

/**
 * Repeats a failed call once, because a phone's store can refuse a single call and take the next. The
 * browser's stores don't need this: what they refuse once, they refuse again.
 */
export function tryTwice<T>(call: () => Promise<T>): Promise<T> {
  return call().catch((error) => {
    if (error instanceof DiskFull) throw error;
    return call();
  });
}
