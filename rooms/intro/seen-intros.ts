import type { KeyValueStore } from '@/platform/key-value-store';

const KEY = 'seen.v1';
const MOST = 999;

const countIn = (text: string | null): number =>
  text !== null && /^\s*\d+\s*$/.test(text) ? Number(text) : 0;

/**
 * Counts the intros that were shown on this device. If the store cannot be read, it counts from 0.
 */
export class SeenIntros {
  private count = 0;
  private reading: Promise<void> | undefined;

  constructor(private readonly openStore: () => Promise<KeyValueStore>) {}

  /**
   * Returns 0 until the store has been read. The first intro after each start of the app is
   * therefore a long one.
   */
  readonly seenSoFar = (): number => this.count;

  readonly loadSeen = async (): Promise<number> => {
    this.reading ??= this.read();
    await this.reading;
    return this.count;
  };

  readonly countSeen = async (): Promise<void> => {
    await this.loadSeen();
    this.count += 1;
    try {
      const store = await this.openStore();
      await store.set(KEY, String(Math.min(MOST, this.count)));
    } catch {
      // If the count is not stored, later intros may be long ones again, which does no harm.
    }
  };

  private async read(): Promise<void> {
    try {
      const store = await this.openStore();
      this.count = countIn(await store.get(KEY));
    } catch {
      this.count = 0;
    }
  }
}
