import * as SecureStore from 'expo-secure-store';

import { DiskFull } from './disk-full';
import { lockedStore } from './locked-store';
import { randomUuid } from './random-uuid';
import { textStore } from './text-store';
import { tryTwice } from './try-twice';

/** An entry that never exists. */
const NOTHING = 'lumora.nothing';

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
      try {
        await SecureStore.setItemAsync(key, value, {
          keychainAccessible: SecureStore.WHEN_UNLOCKED_THIS_DEVICE_ONLY,
        });
      } finally {
        // On a full disk, Android may keep the entry in memory only. It says so when something is
        // deleted, because it then writes again what it could not write before.
        await tryTwice(() => SecureStore.deleteItemAsync(NOTHING)).catch(() => {
          throw new DiskFull();
        });
      }
    },
  },
  texts: textStore,
  randomUuid,
});
