import { gameHistoryIndex, gameResult, type GameResult } from '@/contracts/results';
import type { KeyValueStore } from '@/platform/key-value-store';
import { OperationChain } from '@/platform/operation-chain';
import { privateStore } from '@/platform/private-store';
import { settings } from '@/platform/settings';

const INDEX = 'index.v1';
const UNREADABLE_INDEX = 'index.v1.unreadable';
const MAX_RESULTS = 30;

type ResultListener = (result: GameResult) => unknown;

const writes = new OperationChain();
/** Results that an unreadable index has refused: it is mended when one of them is saved again. */
const refused = new Set<string>();
let listener: ResultListener | null = null;

export const historyScope = (): string => `game-history:${settings.webOrigin}`;

/** Where this device keeps its finished games. */
export const openGameHistory = (): Promise<KeyValueStore> => privateStore(historyScope());

/** Hears of each result that is newly kept; there is one listener, or none. */
export function whenResultKept(next: ResultListener | null): void {
  listener = next;
}

/** Keeps a finished game; one that is kept already changes nothing. */
export function saveGameResult(store: KeyValueStore, result: GameResult): Promise<void> {
  return writes.run(async () => {
    const candidate = gameResult.parse(result);
    const { id } = candidate;
    if (refused.has(id)) await mendIndex(store);
    refused.add(id);
    const index = await readIndex(store);
    refused.delete(id);
    if (index.includes(id)) return;
    // A save that broke off before the index was written has left its record: that one came first.
    const kept = readRecord(await store.get(recordKey(id))) ?? candidate;
    await store.set(recordKey(id), JSON.stringify(kept));
    await store.set(INDEX, JSON.stringify([id, ...index].slice(0, MAX_RESULTS)));
    // From here on the result is kept, whatever becomes of the ones that made room.
    await blankRecords(store, index.slice(MAX_RESULTS - 1));
    setTimeout(() => notifyListener(kept));
  });
}

/** The kept results that can be read, the last saved first. */
export async function readGameHistory(store: KeyValueStore): Promise<GameResult[]> {
  await writes.settled();
  const index = await readIndex(store);
  const records = index.map((id) => store.get(recordKey(id)).then(readRecord, () => null));
  return (await Promise.all(records)).filter((record) => record !== null);
}

/** Deletes all results; those that could not be deleted stay listed, so that it can be repeated. */
export function clearGameHistory(store: KeyValueStore): Promise<void> {
  return writes.run(async () => {
    const index = await readIndex(store);
    await store.set(INDEX, '[]');
    const left = await blankRecords(store, index);
    if (left.length === 0) return;
    await store.set(INDEX, JSON.stringify(left));
    throw new Error('history_clear');
  });
}

/**
 * An index that cannot be read would refuse every save, read and clear from now on: sets it aside
 * and starts an empty one. A store that does not answer is left alone.
 */
export function repairGameHistory(store: KeyValueStore): Promise<void> {
  return writes.run(() => mendIndex(store));
}

async function mendIndex(store: KeyValueStore): Promise<void> {
  const text = await store.get(INDEX);
  if (text === null || parseIndex(text) !== null) return;
  await store.set(UNREADABLE_INDEX, text);
  await store.set(INDEX, '[]');
}

const recordKey = (id: string) => `result.${id}`;

function parseIndex(text: string): string[] | null {
  try {
    return gameHistoryIndex.parse(JSON.parse(text || '[]'));
  } catch {
    return null;
  }
}

async function readIndex(store: KeyValueStore): Promise<string[]> {
  const index = parseIndex((await store.get(INDEX)) ?? '');
  if (index === null) throw new Error('history_index');
  return index;
}

function readRecord(text: string | null): GameResult | null {
  try {
    return gameResult.safeParse(JSON.parse(text ?? 'null')).data ?? null;
  } catch {
    return null;
  }
}

/** Overwrites records, since the store cannot delete; returns the ids that it failed for. */
async function blankRecords(store: KeyValueStore, ids: string[]): Promise<string[]> {
  const left: string[] = [];
  for (const id of ids) {
    await store.set(recordKey(id), 'null').catch(() => left.push(id));
  }
  return left;
}

async function notifyListener(result: GameResult): Promise<void> {
  try {
    await listener?.(result);
  } catch {
    // The game is kept here; what the listener does with it is its own affair.
  }
}
