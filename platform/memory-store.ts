import type { KeyValueStore } from './key-value-store';

/** A store for tests; `entries` can be read and changed from outside. */
export class MemoryStore implements KeyValueStore {
  /** While set, every call fails with this error. */
  failure: Error | null = null;

  constructor(readonly entries = new Map<string, string>()) {}

  async get(key: string): Promise<string | null> {
    if (this.failure) throw this.failure;
    return this.entries.get(key) ?? null;
  }

  async set(key: string, value: string): Promise<void> {
    if (this.failure) throw this.failure;
    this.entries.set(key, value);
  }
}
