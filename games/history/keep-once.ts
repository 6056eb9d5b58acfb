import type { GameResult } from '@/contracts/results';
import type { KeyValueStore } from '@/platform/key-value-store';

const MAX_KEPT = 200;

/** How the history keeps a result. */
export type SaveResult = (store: KeyValueStore, result: GameResult) => Promise<unknown>;

/**
 * Puts a result into the history, unless the list under `key` says that it has been there: a game
 * that is opened again after its end must not come back once the history has been cleared.
 */
export async function keepOnce(
  store: KeyValueStore,
  key: string,
  result: GameResult,
  save: SaveResult,
): Promise<boolean> {
  const kept = await readKept(store, key);
  if (kept.includes(result.id)) return false;
  await save(store, result);
  await store.set(key, JSON.stringify([result.id, ...kept].slice(0, MAX_KEPT)));
  return true;
}

async function readKept(store: KeyValueStore, key: string): Promise<string[]> {
  try {
    const ids: unknown = JSON.parse((await store.get(key)) ?? '');
    return Array.isArray(ids) ? ids.filter((id) => typeof id === 'string') : [];
  } catch {
    return [];
  }
}
