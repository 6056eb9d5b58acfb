import type { KeyValueStore } from '@/platform/key-value-store';

import { readOpenIds, sheetKey, writeOpenIds } from './open-list';
import { clearKey, readSheet } from './read-sheet';
import type { UnreadableSheet } from './sheet-text';

/** Where the one open sheet was kept before there could be several. */
export const SCORE_SHEET_KEY = 'score-sheet.current.v1';

/** Moves that sheet to the open ones. Gives the error when it cannot be read: it stays then. */
export async function moveSingleSheet(store: KeyValueStore): Promise<UnreadableSheet | null> {
  const text = await store.get(SCORE_SHEET_KEY);
  const old = await readSheet(store, SCORE_SHEET_KEY);
  if (old.kind === 'unreadable') return old.error;
  if (old.kind === 'empty') return null;

  const { id, updatedAt } = old.sheet;
  const key = sheetKey(id);
  const open = await readSheet(store, key);
  // The same game may have gone on under its new key.
  const isNewer = open.kind !== 'sheet' || Date.parse(updatedAt) > Date.parse(open.sheet.updatedAt);
  if (text && isNewer) await store.set(key, text);
  const ids = await readOpenIds(store);
  if (!ids.includes(id)) await writeOpenIds(store, [id, ...ids]);
  await clearKey(store, SCORE_SHEET_KEY);
  return null;
}

/** Gives up that sheet if it cannot be read; a copy stays set aside. False for a readable one. */
export async function discardUnreadable(store: KeyValueStore): Promise<boolean> {
  const old = await readSheet(store, SCORE_SHEET_KEY);
  if (old.kind === 'unreadable') await clearKey(store, SCORE_SHEET_KEY);
  return old.kind !== 'sheet';
}
