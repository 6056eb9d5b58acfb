/**
 * Repeats a failed call once, because a phone's store can refuse a single call and take the next. The
 * browser's stores don't need this: what they refuse once, they refuse again.
 */
export const tryTwice = <T>(call: () => Promise<T>): Promise<T> => call().catch(() => call());
