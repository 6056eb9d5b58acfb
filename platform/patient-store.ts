import { DiskFull } from './disk-full';
import type { KeyValueStore } from './key-value-store';
import { OperationChain } from './operation-chain';
import { tryTwice } from './try-twice';

/** How long the app waits before it looks again whether the disk has space. */
const RETRY_MS = 3000;

/** Its calls fail with `DiskFull` if there is no space. */
export interface TextDisk {
  get(key: string): Promise<string | null>;
  /** Writes all these texts or, if that fails, none of them. */
  write(texts: (readonly [key: string, text: string])[]): Promise<void>;
}

/**
 * A store that also works while the disk is full. From the first text that finds no space, all texts
 * wait in memory. They are then written in one piece, so that whenever the app ends, the disk holds
 * everything as it was at one moment: no game is deleted there before its copy is stored.
 *
 * Does not set `forgets`, or players would be asked first whether they want to play at all.
 */
export class PatientStore implements KeyValueStore {
  private readonly writes = new OperationChain();
  /** The newest text of each key that waits for space. */
  private readonly waiting = new Map<string, string>();
  private precondition: (() => Promise<void>) | null = null;
  private isRetrying = false;

  constructor(
    private readonly disk: TextDisk,
    /** Hears whether texts wait for space. */
    private readonly report: (isFull: boolean) => void = () => undefined,
  ) {}

  get isFull(): boolean {
    return this.waiting.size > 0 || this.precondition !== null;
  }

  async get(key: string): Promise<string | null> {
    const text = this.waiting.get(key);
    if (text !== undefined) return text;
    return tryTwice(() => this.disk.get(key)).catch((error) => {
      // Reading needs no space, unless nothing has ever been stored.
      if (error instanceof DiskFull) return null;
      throw error;
    });
  }

  /** Fails only if the disk refuses the text although it has space. */
  set(key: string, text: string): Promise<void> {
    return this.writes.run(async () => {
      try {
        if (this.isFull) throw new DiskFull();
        await tryTwice(() => this.disk.write([[key, text]]));
      } catch (error) {
        if (!(error instanceof DiskFull)) throw error;
        this.waiting.set(key, text);
        this.retryLater();
      }
    });
  }

  /** Lets all texts wait until `precondition` has succeeded, which is tried again and again. */
  holdUntil(precondition: () => Promise<void>): void {
    this.precondition = precondition;
    this.retryLater();
  }

  private retryLater(): void {
    if (this.isRetrying) return;
    this.isRetrying = true;
    this.report(true);
    setTimeout(async () => {
      await this.writeWaiting().catch(() => undefined);
      this.isRetrying = false;
      if (this.isFull) this.retryLater();
      else this.report(false);
    }, RETRY_MS);
  }

  private async writeWaiting(): Promise<void> {
    if (this.precondition) {
      await this.precondition();
      this.precondition = null;
    }
    await this.writes.run(async () => {
      // The precondition may have been set while this write was waiting for its turn.
      if (this.precondition || this.waiting.size === 0) return;
      await this.disk.write([...this.waiting]);
      this.waiting.clear();
    });
  }
}
