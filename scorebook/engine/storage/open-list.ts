import { z } from 'zod';

import type { KeyValueStore } from '@/platform/key-value-store';

import { writePile } from './pile-text';
import { quarantine } from './quarantine';
import { clearKey } from './read-sheet';
import { isSheetId } from './shape';

export const SCORE_SHEET_OPEN_KEY = 'score-sheet.open.v1';

export const sheetKey = (id: string) => `score-sheet.sheet.${id}.v1`;

const openList = z.object({
  kind: z.literal('lumora-score-sheet-open'),
  schemaVersion: z.literal(1),
  ids: z.array(z.string().refine(isSheetId)),
});

/** The ids of the open sheets; the one that was added last comes first. */
export async function readOpenIds(store: KeyValueStore): Promise<string[]> {
  const raw = await store.get(SCORE_SHEET_OPEN_KEY);
  if (raw === null) return [];
  try {
    return [...new Set(openList.parse(JSON.parse(raw)).ids)];
  } catch {
    await quarantine(store, { key: SCORE_SHEET_OPEN_KEY, error: 'storage_corrupt', raw });
    return [];
  }
}

export function writeOpenIds(store: KeyValueStore, ids: string[]): Promise<void> {
  const list = { kind: 'lumora-score-sheet-open', schemaVersion: 1, ids };
  return store.set(SCORE_SHEET_OPEN_KEY, JSON.stringify(list));
}

/** Removes a sheet from the list of open sheets, and then clears it in the store. */
export async function discardSheet(store: KeyValueStore, id: string): Promise<void> {
  const ids = await readOpenIds(store);
  if (ids.includes(id)) {
    await writeOpenIds(
      store,
      ids.filter((one) => one !== id),
    );
  }
  await clearKey(store, sheetKey(id));
  await writePile(store, id);
}
