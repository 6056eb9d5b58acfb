import * as SecureStore from 'expo-secure-store';

import { lockedStore } from './locked-store';
import { randomUuid } from './random-uuid';
import { textStore } from './text-store';

/**
 * A store that the phone protects. Keys can only hold letters, digits, ".", "_" and "-", because
 * older versions kept all entries in the keystore.
 */
export const secureStore = lockedStore({
  keystore: {
    get: (key) => SecureStore.getItemAsync(key),
    async set(key, value) {
      // Unlike writing an empty text, this takes no time, and works if the keystore refuses the rest.
      if (!value) return SecureStore.deleteItemAsync(key);
      return SecureStore.setItemAsync(key, value, {
        keychainAccessible: SecureStore.WHEN_UNLOCKED_THIS_DEVICE_ONLY,
      });
    },
  },
  texts: textStore,
  randomUuid,
});
