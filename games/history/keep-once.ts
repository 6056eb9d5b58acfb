import type { GameResult } from '@/contracts/results';
import type { KeyValueStore } from '@/platform/key-value-store';
import { OperationChain } from '@/platform/operation-chain';

const MAX_KEPT = 200;

const attempts = new OperationChain();

/** Saves a result in the history, as `saveGameResult` does. */
export type SaveResult = (store: KeyValueStore, result: GameResult) => Promise<unknown>;

/**
 * Saves a result in the history, unless the list under `key` says that it was saved before: a
 * finished game that is opened again must not return to a history that has been cleared. Returns
 * whether it was saved now. The list remembers `mark`, which is the result's id unless the same game
 * may have several results.
 */
export function keepOnce(
  store: KeyValueStore,
  key: string,
  result: GameResult,
  save: SaveResult,
  mark = result.id,
): Promise<boolean> {
  return attempts.run(async () => {
    const kept = await readKept(store, key);
    // Earlier versions of the app have listed every game by its id.
    if (kept.includes(result.id) || kept.includes(mark)) return false;
    await save(store, result);
    await store.set(key, JSON.stringify([mark, ...kept].slice(0, MAX_KEPT)));
    return true;
  });
}

async function readKept(store: KeyValueStore, key: string): Promise<string[]> {
  try {
    const ids: unknown = JSON.parse((await store.get(key)) ?? '');
    return Array.isArray(ids) ? ids.filter((id) => typeof id === 'string') : [];
  } catch {
    return [];
  }
}
