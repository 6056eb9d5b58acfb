import * as SecureStore from 'expo-secure-store';

import { retryingStore } from './retrying-store';

/** A store that the phone encrypts. Keys can only hold letters, digits, ".", "_" and "-". */
export const secureStore = retryingStore({
  get: (key) => SecureStore.getItemAsync(key),
  set: (key, value) =>
    SecureStore.setItemAsync(key, value, {
      keychainAccessible: SecureStore.WHEN_UNLOCKED_THIS_DEVICE_ONLY,
    }),
});
