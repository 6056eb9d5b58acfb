import type { KeyValueStore } from './key-value-store';

/**
 * Tries each failed call a second time, because a phone's store can refuse a single call and take
 * the next. The browser's stores don't need this: what they refuse once, they refuse again.
 */
export function retryingStore(store: KeyValueStore): KeyValueStore {
  const newest = new Map<string, Promise<void>>();
  return {
    get: (key) => store.get(key).catch(() => store.get(key)),
    set(key, value) {
      const write: Promise<void> = store.set(key, value).catch(() => {
        const latest = newest.get(key);
        // A second try would now replace a newer text, so this write ends as the newer one does.
        return latest === write ? store.set(key, value) : latest;
      });
      newest.set(key, write);
      return write;
    },
  };
}
