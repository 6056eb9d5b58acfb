import type { KeyValueStore } from '@/platform/key-value-store';

import { quarantine } from './quarantine';
import { decodeSheet, type ReadableSheet, type UnreadableSheet } from './sheet-text';

export type StoredSheet =
  | { kind: 'empty' }
  | ({ kind: 'sheet' } & ReadableSheet)
  | { kind: 'unreadable'; error: UnreadableSheet };

/** Written over a sheet that is removed, since the store cannot delete an entry. */
const EMPTY = JSON.stringify({ kind: 'lumora-score-sheet-empty', schemaVersion: 1 });

export const clearKey = (store: KeyValueStore, key: string): Promise<void> => store.set(key, EMPTY);

/** Reads one sheet. An unreadable text stays in its place, and a copy of it is set aside. */
export async function readSheet(store: KeyValueStore, key: string): Promise<StoredSheet> {
  const raw = await store.get(key);
  if (raw === null || raw === EMPTY) return { kind: 'empty' };
  const decoded = decodeSheet(raw);
  if (decoded.ok) {
    const { sheet, droppedDraft } = decoded;
    return { kind: 'sheet', sheet, droppedDraft };
  }
  const { error } = decoded;
  await quarantine(store, { key, error, raw });
  return { kind: 'unreadable', error };
}
