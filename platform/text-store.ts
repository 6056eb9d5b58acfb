import { SQLiteStorage } from 'expo-sqlite/kv-store';

import { retryingStore } from './retrying-store';

const database = new SQLiteStorage('lumora');

/**
 * Holds saved games, score sheets and preferences: nothing secret, but more text than the secure
 * store is made for. Also holds what the secure store has locked.
 */
export const textStore = retryingStore({
  get: (key) => database.getItemAsync(key),
  set: (key, value) => database.setItemAsync(key, value),
});
