import type { KeyValueStore } from './key-value-store';
import { MemoryStore } from './memory-store';

/**
 * Returns null if the browser does not allow storage, for example because its user blocks cookies.
 */
function permittedStorage(): Storage | null {
  try {
    return localStorage;
  } catch {
    return null;
  }
}

/** Stores text in the browser or, if that is not allowed, only until the page is closed. */
export function browserStore(prefix: string): KeyValueStore {
  const storage = permittedStorage();
  if (!storage) return Object.assign(new MemoryStore(), { forgets: true });
  return {
    get: async (key) => storage.getItem(prefix + key),
    set: async (key, value) => storage.setItem(prefix + key, value),
  };
}
