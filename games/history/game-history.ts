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
/**
 * The ids of results that could not be saved because the index could not be read. Before one of
 * them is saved again, a damaged index is repaired.
 */
const refused = new Set<string>();
let listener: ResultListener | null = null;

export const historyScope = (): string => `game-history:${settings.webOrigin}`;

/** Opens the store in which this device keeps finished games. */
export const openGameHistory = (): Promise<KeyValueStore> => privateStore(historyScope());

/**
 * Sets the listener that is called with each newly saved result, in place of the previous one; null
 * removes it.
 */
export function whenResultKept(next: ResultListener | null): void {
  listener = next;
}

/** Saves a finished game, unless it is already in the history. */
export const saveGameResult = (store: KeyValueStore, result: GameResult): Promise<void> =>
  save(store, result, false);

/** Saves a game that may go on: its new result takes the place of the one before. */
export const updateGameResult = (store: KeyValueStore, result: GameResult): Promise<void> =>
  save(store, result, true);

function save(store: KeyValueStore, result: GameResult, replaces: boolean): Promise<void> {
  return writes.run(async () => {
    const candidate = gameResult.parse(result);
    const { id } = candidate;
    if (refused.has(id)) await mendIndex(store);
    refused.add(id);
    const index = await readIndex(store);
    refused.delete(id);
    if (index.includes(id) && !replaces) return;
    // An earlier attempt may have stored the record but failed before it wrote the index. The
    // record of that first attempt is kept.
    const first = replaces ? null : readRecord(await store.get(recordKey(id)));
    const kept = first ?? candidate;
    await store.set(recordKey(id), JSON.stringify(kept));
    const others = index.filter((other) => other !== id);
    await store.set(INDEX, JSON.stringify([id, ...others].slice(0, MAX_RESULTS)));
    // The result is saved from here on, even if the oldest results cannot be overwritten.
    await blankRecords(store, others.slice(MAX_RESULTS - 1));
    setTimeout(() => notifyListener(kept));
  });
}

/** Returns the saved results that can be read, the latest saved first. */
export async function readGameHistory(store: KeyValueStore): Promise<GameResult[]> {
  await writes.settled();
  const index = await readIndex(store);
  const records = index.map((id) => store.get(recordKey(id)).then(readRecord, () => null));
  return (await Promise.all(records)).filter((record) => record !== null);
}

/** Deletes all results, or fails if some of them cannot be deleted. */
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
 * Puts an empty index in place of one that cannot be parsed, with which the history can be neither
 * read nor cleared. The old text is kept under another key.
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

/**
 * Overwrites records, because the store cannot delete them. Returns the ids for which this failed.
 */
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
    // The result is already saved on this device, so an error of the listener does not matter here.
  }
}
