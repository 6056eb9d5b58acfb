/*
 * Stores the talk memory of each table as text under a key made from the table's code. A commit
 * replaces the text only if it is still the one the caller read.
 */
import type { KeyValueStore } from '@/platform/key-value-store';
import { OperationChain } from '@/platform/operation-chain';
import { textStore } from '@/platform/text-store';

export interface TalkStore {
  read(code: string): Promise<string | null>;
  /**
   * Writes `next` only if the stored text is still `expected`. Returns false if something else has
   * been written meanwhile.
   */
  commit(code: string, expected: string | null, next: string): Promise<boolean>;
}

export function createTalkStore(store: KeyValueStore): TalkStore {
  const chains = new Map<string, OperationChain>();

  async function commit(code: string, expected: string | null, next: string) {
    const key = keyOf(code);
    const chain = chains.get(key) ?? new OperationChain();
    chains.set(key, chain);
    // Comparing and writing are separate awaited steps, so they run as one operation on the chain
    // that commits for this key share.
    return chain.run(async () => {
      if ((await store.get(key)) !== expected) return false;
      await store.set(key, next);
      return true;
    });
  }

  return { read: async (code) => store.get(keyOf(code)), commit };
}

function keyOf(code: string): string {
  // Both callers are async, so a bad code rejects their promise.
  if (!/^[A-Z0-9]{12}$/.test(code)) throw new Error('invalid_table_code');
  return `lumora.table-talk.v1.${code}`;
}

export const tableTalkStore = createTalkStore(textStore);
