import { xchacha20poly1305 } from '@noble/ciphers/chacha.js';
import {
  bytesToHex,
  bytesToUtf8,
  concatBytes,
  hexToBytes,
  utf8ToBytes,
} from '@noble/ciphers/utils.js';
import { sha256 } from '@noble/hashes/sha2.js';

import { DiskFull } from './disk-full';
import type { KeyValueStore } from './key-value-store';
import { OperationChain } from './operation-chain';
import type { PatientStore } from './patient-store';
import { tryTwice } from './try-twice';

/** The name under which the keystore holds the app's key, or `texts` if the keystore refuses to. */
const KEY = 'lumora.store-key.v1';
const NONCE_BYTES = 24;
/** A keystore that still refuses a call after this time is not just busy. */
const BUSY_MS = 2000;

type Ports = {
  /**
   * Protected by the phone, but slow. Older versions kept all entries in it. Fails with `DiskFull`
   * if there is no space for a text.
   */
  keystore: KeyValueStore;
  /** Fast, but not protected. */
  texts: PatientStore;
  /** Phones have no other source of random numbers that is fit for keys. */
  randomUuid: () => string;
};

/**
 * Keeps each entry in `texts`, locked with a key that the keystore holds, so that the app waits for
 * the keystore only once. An entry that cannot be unlocked is missing. But if the keystore refuses to
 * tell the key, reading such an entry fails until the app stores something with a new key.
 */
export function lockedStore(ports: Ports): KeyValueStore {
  return new LockedStore(ports);
}

/** Takes the entry's name, too, so that no entry can be unlocked in place of another. */
const makeCipher = (key: string, name: string, nonce: Uint8Array) =>
  xchacha20poly1305(sha256(utf8ToBytes(key)), nonce, utf8ToBytes(name));

function unlock(key: string | null, name: string, locked: string): string | null {
  if (!key) return null;
  try {
    const bytes = hexToBytes(locked);
    const cipher = makeCipher(key, name, bytes.subarray(0, NONCE_BYTES));
    return bytesToUtf8(cipher.decrypt(bytes.subarray(NONCE_BYTES)));
  } catch {
    return null;
  }
}

class LockedStore implements KeyValueStore {
  private readonly keystore: KeyValueStore;
  private readonly texts: PatientStore;
  private readonly writes = new OperationChain();
  /** The key that locks new texts; null until it is known. */
  private key: string | null = null;
  /** The search for the key, which all callers share; null if none is under way. */
  private search: Promise<string | null> | null = null;
  /** Whether the keystore has refused a call even after `BUSY_MS`. */
  private refusesForGood = false;
  /** The names of which the keystore no longer holds an older version's entry. */
  private readonly cleared = new Set<string>();

  constructor(private readonly ports: Ports) {
    const { keystore, texts } = ports;
    this.keystore = {
      get: (name) => tryTwice(() => keystore.get(name)),
      set: (name, text) => tryTwice(() => keystore.set(name, text)),
    };
    this.texts = texts;
  }

  get forgets(): boolean {
    return this.texts.isFull;
  }

  async get(name: string): Promise<string | null> {
    const locked = await this.texts.get(name);
    if (locked !== null) return this.read(name, locked);
    const old = await this.readKeystore(name);
    // `set` has stored the entry meanwhile, and cleared the old one.
    if (old === null && this.cleared.has(name)) return this.get(name);
    if (old !== null) this.move(name, old, null);
    return old;
  }

  /** Keeps the order of the writes: an empty text needs no key, and would overtake others. */
  set(name: string, text: string): Promise<void> {
    return this.writes.run(() => this.write(name, text));
  }

  private async read(name: string, locked: string): Promise<string | null> {
    if (locked === '') {
      // When the user signed out, the app may have ended before the keystore let go of the entry.
      this.clear(name);
      return '';
    }
    const key = await this.findKey();
    // The phone may tell the key again once it has been restarted. Until the app has to store
    // something, no entry counts as missing, because callers replace what is missing.
    if (!key && this.refusesForGood) throw new Error('The keystore refuses to tell the key');
    const text = unlock(key, name, locked);
    if (text !== null) return text;
    // Before the app had to keep its key itself, it used the one in the keystore.
    const keepsKey = await this.texts.get(KEY);
    const old = keepsKey ? unlock(await this.readKeystore(KEY), name, locked) : null;
    if (old !== null) this.move(name, old, locked);
    return old;
  }

  private async write(name: string, text: string): Promise<void> {
    await this.texts.set(name, text && (await this.lock(name, text)));
    this.clear(name);
  }

  private async lock(name: string, text: string): Promise<string> {
    const key = (await this.findKey()) ?? (await this.makeKey());
    const nonce = sha256(utf8ToBytes(this.randomText())).subarray(0, NONCE_BYTES);
    const cipher = makeCipher(key, name, nonce);
    return bytesToHex(concatBytes(nonce, cipher.encrypt(utf8ToBytes(text))));
  }

  /** Stores an old entry as a new one, unless it has been replaced since it was read as `before`. */
  private move(name: string, text: string, before: string | null): void {
    const work = async () => {
      if ((await this.texts.get(name)) === before) await this.write(name, text);
    };
    // The next reading tries again.
    this.writes.run(work).catch(() => undefined);
  }

  /** Removes an older version's entry from the keystore. If that fails, the next call tries again. */
  private clear(name: string): void {
    // If the app ends while the new text waits for space, the next start finds the old one.
    if (this.texts.isFull || this.cleared.has(name)) return;
    this.cleared.add(name);
    this.keystore.set(name, '').catch(() => this.cleared.delete(name));
  }

  /** Returns null if there is no key yet, or if the phone has lost it. */
  private async findKey(): Promise<string | null> {
    if (this.key) return this.key;
    const search = async () => (await this.texts.get(KEY)) ?? (await this.readKeystore(KEY));
    this.search ??= search().finally(() => (this.search = null));
    const found = await this.search;
    return (this.key ??= found);
  }

  private async makeKey(): Promise<string> {
    const made = this.randomText();
    const keep = async () => {
      // Throws if the keystore refuses to tell: it may still hold the key of older entries, which
      // must not be replaced.
      const kept = await this.keystore.get(KEY);
      if (!kept) await this.keystore.set(KEY, made);
      return kept || made;
    };
    this.key = await this.askPatiently(keep).catch(async (error) => {
      // Texts that are locked with this key wait as well: without it, they would be lost.
      if (error instanceof DiskFull) this.texts.holdUntil(() => this.keepLater(made));
      else await this.texts.set(KEY, made);
      return made;
    });
    return this.key;
  }

  /** Fails for as long as the disk is full. */
  private async keepLater(key: string): Promise<void> {
    try {
      await this.ports.keystore.set(KEY, key);
    } catch (error) {
      if (error instanceof DiskFull) throw error;
      await this.texts.set(KEY, key);
    }
  }

  /** Returns null also for what the keystore refuses for good. */
  private readKeystore(name: string): Promise<string | null> {
    return this.askPatiently(() => this.keystore.get(name)).catch(() => null);
  }

  /**
   * Asks the keystore again after a while: what seems to be missing is soon overwritten. Does not
   * wait if the keystore has refused for good before, also at an earlier start.
   */
  private async askPatiently<T>(ask: () => Promise<T>): Promise<T> {
    try {
      return await ask();
    } catch (error) {
      const isFull = error instanceof DiskFull;
      if (isFull || this.refusesForGood || (await this.texts.get(KEY))) throw error;
      await new Promise((resolve) => setTimeout(resolve, BUSY_MS));
      return ask().catch((refusal) => {
        this.refusesForGood = true;
        throw refusal;
      });
    }
  }

  /** Returns a text with 366 random bits: each UUID has 122. */
  private randomText(): string {
    const { randomUuid } = this.ports;
    return `${randomUuid()}${randomUuid()}${randomUuid()}`;
  }
}
