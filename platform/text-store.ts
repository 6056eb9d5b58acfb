import { SQLiteStorage } from 'expo-sqlite/kv-store';

import { retryingStore } from './retrying-store';

const database = new SQLiteStorage('lumora');

/**
 * Holds saved games, score sheets and preferences: nothing secret, but more text than the secure
 * store is made for.
 */
export const textStore = retryingStore({
  get: (key) => database.getItemAsync(key),
  set: (key, value) => database.setItemAsync(key, value),
});
