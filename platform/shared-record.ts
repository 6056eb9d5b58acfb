import type { KeyValueStore } from './key-value-store';
import { OperationChain } from './operation-chain';

type Change<T> = (value: T) => T;

type Parts<T> = {
  open: () => Promise<KeyValueStore>;
  key: string;
  /** Turns the stored text into a value. Must accept any text, and null if nothing is stored. */
  read: (text: string | null) => T;
  /** Called with every new value. */
  show: (value: T) => void;
};

/**
 * A stored value that several pages of a browser may change. A change is shown at once; it is then
 * applied to what the store holds at that moment, so that no page undoes the changes of another. If
 * the store fails, the change is tried again together with the next one.
 */
export class SharedRecord<T> {
  private readonly work = new OperationChain();
  private unsaved: Change<T>[] = [];

  constructor(
    private readonly parts: Parts<T>,
    private value = parts.read(null),
  ) {}

  /** Reads the stored value, which another page may have changed, and returns it. */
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

  /** Shows a value without storing it. The next reading of the store replaces it. */
  adopt(value: T): void {
    this.value = value;
    this.parts.show(value);
  }

  private take(stored: T): void {
    this.adopt(this.unsaved.reduce((value, change) => change(value), stored));
  }
}
