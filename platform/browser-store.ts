import type { KeyValueStore } from './key-value-store';
import { MemoryStore } from './memory-store';

/** Null where the browser forbids it, as it does where its user blocks cookies. */
function permittedStorage(): Storage | null {
  try {
    return localStorage;
  } catch {
    return null;
  }
}

/** Keeps text in the browser; where that is forbidden, for as long as the page is open. */
export function browserStore(prefix: string): KeyValueStore {
  const storage = permittedStorage();
  if (!storage) return Object.assign(new MemoryStore(), { forgets: true });
  return {
    get: async (key) => storage.getItem(prefix + key),
    set: async (key, value) => storage.setItem(prefix + key, value),
  };
}
