import type { KeyValueStore } from './key-value-store';

/** Loses everything when the page closes. Tests read and change its `entries`, and let it fail. */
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
