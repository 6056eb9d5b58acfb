import type { KeyValueStore } from '@/platform/key-value-store';
import { OperationChain } from '@/platform/operation-chain';

/**
 * Keeps drafts on the device. Operations run one after another: otherwise a draft that is still
 * being written when its gathering is created would survive `clear`.
 */
export class DraftStore {
  private readonly chain = new OperationChain();
  private store: Promise<KeyValueStore> | null = null;

  constructor(private readonly open: () => Promise<KeyValueStore>) {}

  read(key: string): Promise<string | null> {
    return this.chain.run(async () => (await this.opened()).get(key));
  }

  write(key: string, text: string): Promise<void> {
    return this.chain.run(async () => (await this.opened()).set(key, text));
  }

  clear(key: string): Promise<void> {
    return this.write(key, '');
  }

  private opened(): Promise<KeyValueStore> {
    this.store ??= this.open().catch((error) => {
      this.store = null;
      throw error;
    });
    return this.store;
  }
}
