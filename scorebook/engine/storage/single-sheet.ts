import type { KeyValueStore } from '@/platform/key-value-store';

import { readOpenIds, sheetKey, writeOpenIds } from './open-list';
import { clearKey, readSheet } from './read-sheet';
import type { UnreadableSheet } from './sheet-text';

/** The key of the only open sheet that earlier versions of the app could keep. */
export const SCORE_SHEET_KEY = 'score-sheet.current.v1';

/**
 * Moves the only sheet of an earlier version of the app to the open sheets. If it cannot be read,
 * it stays where it is, and the error is returned.
 */
export async function moveSingleSheet(store: KeyValueStore): Promise<UnreadableSheet | null> {
  const text = await store.get(SCORE_SHEET_KEY);
  const old = await readSheet(store, SCORE_SHEET_KEY);
  if (old.kind === 'unreadable') return old.error;
  if (old.kind === 'empty') return null;

  const { id, updatedAt } = old.sheet;
  const key = sheetKey(id);
  const open = await readSheet(store, key);
  // The same game may already be stored under its new key, with later changes.
  const isNewer = open.kind !== 'sheet' || Date.parse(updatedAt) > Date.parse(open.sheet.updatedAt);
  if (text && isNewer) await store.set(key, text);
  const ids = await readOpenIds(store);
  if (!ids.includes(id)) await writeOpenIds(store, [id, ...ids]);
  await clearKey(store, SCORE_SHEET_KEY);
  return null;
}

/**
 * Clears the only sheet of an earlier version of the app if it cannot be read; a copy stays set
 * aside. Returns false when it can be read.
 */
export async function discardUnreadable(store: KeyValueStore): Promise<boolean> {
  const old = await readSheet(store, SCORE_SHEET_KEY);
  if (old.kind === 'unreadable') await clearKey(store, SCORE_SHEET_KEY);
  return old.kind !== 'sheet';
}
