import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

import type { KeyValueStore } from './key-value-store';
import { secureStore } from './secure-store';

/** Writes every character that the secure store refuses in a key as `_x<code point>_`. */
export function secureStoreKey(key: string): string {
  return Array.from(key, (character) =>
    /^[A-Za-z0-9._-]$/.test(character) ? character : `_x${character.codePointAt(0)!.toString(16)}_`,
  ).join('');
}

/** The entries of one scope in the secure store, apart from those of every other scope. */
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
    forgets: store.forgets,
  };
}
