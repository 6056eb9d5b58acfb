import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

import type { KeyValueStore } from './key-value-store';
import { secureStore } from './secure-store';

/** Replaces every character that the secure store does not allow in a key by `_x<code point>_`. */
export function secureStoreKey(key: string): string {
  return Array.from(key, (character) =>
    /^[A-Za-z0-9._-]$/.test(character) ? character : `_x${character.codePointAt(0)!.toString(16)}_`,
  ).join('');
}

/**
 * Returns the entries of one scope, such as "device-profile", which the secure store keeps apart
 * from those of all other scopes.
 */
export async function privateStore(
  scope: string,
  store: KeyValueStore = secureStore,
  family = 'lumora',
): Promise<KeyValueStore> {
  const digest = bytesToHex(sha256(utf8ToBytes(scope))).slice(0, 32);
  const stored = (key: string) => secureStoreKey(`${family}.${digest}.${key}`);
  return {
    get: (key) => store.get(stored(key)),
    set: (key, value) => store.set(stored(key), value),
    get forgets() {
      return store.forgets;
    },
  };
}
