import type { KeyValueStore } from './key-value-store';
import { OperationChain } from './operation-chain';

type Change<T> = (value: T) => T;

type Parts<T> = {
  open: () => Promise<KeyValueStore>;
  key: string;
  /** Makes a value of whatever the store holds. */
  read: (text: string | null) => T;
  /** Told of every new value. */
  show: (value: T) => void;
};

/**
 * A stored value that several pages of a browser may have open. A change shows at once, and is made to
 * what the store holds by then, so that no page undoes the changes of another. What the store refuses
 * is tried again with the next change.
 */
export class SharedRecord<T> {
  private readonly work = new OperationChain();
  private unsaved: Change<T>[] = [];

  constructor(
    private readonly parts: Parts<T>,
    private value = parts.read(null),
  ) {}

  /** Takes up, and gives, what the store holds by now. */
  load(): Promise<T> {
    return this.work.run(async () => {
      const store = await this.parts.open();
      this.take(this.parts.read(await store.get(this.parts.key)));
      return this.value;
    });
  }

  edit(change: Change<T>): Promise<void> {
    this.unsaved.push(change);
    this.adopt(change(this.value));
    return this.work.run(async () => {
      const changes = this.unsaved;
      if (changes.length === 0) return;
      const { open, key, read } = this.parts;
      const store = await open();
      const stored = read(await store.get(key));
      const count = changes.length;
      const next = changes.reduce((value, made) => made(value), stored);
      await store.set(key, JSON.stringify(next));
      this.unsaved = changes.slice(count);
      this.take(next);
    });
  }

  /** For what is not worth writing: the next reading of the store replaces it. */
  adopt(value: T): void {
    this.value = value;
    this.parts.show(value);
  }

  private take(stored: T): void {
    this.adopt(this.unsaved.reduce((value, change) => change(value), stored));
  }
}
