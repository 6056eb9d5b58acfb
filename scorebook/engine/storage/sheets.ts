import { deviceStoreOpener } from '@/platform/device-store';
import type { KeyValueStore } from '@/platform/key-value-store';
import { textStore } from '@/platform/text-store';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

import { discardSheet, readOpenIds, sheetKey, writeOpenIds } from './open-list';
import { withPile, writePile } from './pile-text';
import { quarantine } from './quarantine';
import { readSheet, type StoredSheet } from './read-sheet';
import { encodeSheet, type ReadableSheet, type UnreadableSheet } from './sheet-text';
import { moveSingleSheet } from './single-sheet';

export const SCORE_SHEET_LAST_KEY = 'score-sheet.last.v1';
export const MAX_OPEN_SHEETS = 12;

export const openScoreSheetDeviceStore = deviceStoreOpener(textStore, 'score-sheets');

export type OpenSheets = {
  /** Sorted by their last change, newest first. */
  sheets: ReadableSheet[];
  /**
   * Why the only sheet of an earlier version of the app cannot be read; null if there is no such
   * problem.
   */
  legacy: UnreadableSheet | null;
  /** How many open sheets could not be read and were set aside. */
  unreadable: number;
};

export async function readOpenSheets(store: KeyValueStore): Promise<OpenSheets> {
  const legacy = await moveSingleSheet(store);
  const ids = await readOpenIds(store);
  const sheets: ReadableSheet[] = [];
  let unreadable = 0;
  for (const id of ids) {
    const stored = await readSheet(store, sheetKey(id));
    if (stored.kind === 'sheet' && stored.sheet.id === id) {
      const sheet = await withPile(store, stored.sheet);
      sheets.push({ sheet, droppedDraft: stored.droppedDraft });
    } else if (stored.kind !== 'empty') {
      unreadable += 1;
      if (stored.kind === 'sheet') await setStrayAside(store, id, stored.sheet);
    }
  }
  if (sheets.length < ids.length) {
    await writeOpenIds(
      store,
      sheets.map(({ sheet }) => sheet.id),
    );
  }
  const changed = ({ sheet }: ReadableSheet) => Date.parse(sheet.updatedAt);
  sheets.sort((one, other) => changed(other) - changed(one));
  return { sheets, legacy, unreadable };
}

/** Sets aside a copy of a readable sheet that was stored under another sheet's id. */
const setStrayAside = (store: KeyValueStore, id: string, sheet: ScoreSheet): Promise<void> =>
  quarantine(store, { key: sheetKey(id), error: 'storage_corrupt', raw: JSON.stringify(sheet) });

/** Reads the sheet that was archived last. */
export const readLastSheet = (store: KeyValueStore): Promise<StoredSheet> =>
  readSheet(store, SCORE_SHEET_LAST_KEY);

export type WriteResult =
  | { ok: true }
  | { ok: false; error: UnreadableSheet | 'storage_full' | 'storage_write' | 'storage_state' };

/** Writes an open sheet. If this fails, the store still holds the sheet as it was before. */
export async function writeSheet(store: KeyValueStore, sheet: ScoreSheet): Promise<WriteResult> {
  const encoded = encodeSheet(sheet);
  if (!encoded.ok) return encoded;
  try {
    const ids = await readOpenIds(store);
    if (!ids.includes(sheet.id)) {
      if (ids.length >= MAX_OPEN_SHEETS) return { ok: false, error: 'storage_full' };
      // The list is written first. If the app stops in between, a listed id without a sheet is
      // skipped, but a sheet that is not listed would be lost.
      await writeOpenIds(store, [sheet.id, ...ids]);
    }
    // The undone rounds are written first. If the app stops in between, a round is in both places,
    // and counts only in the sheet.
    await writePile(store, sheet.id, sheet.pile);
    await store.set(sheetKey(sheet.id), encoded.text);
    return { ok: true };
  } catch {
    return { ok: false, error: 'storage_write' };
  }
}

/** Stores a confirmed sheet as the last one, and only then removes it from the open sheets. */
export async function archiveSheet(store: KeyValueStore, sheet: ScoreSheet): Promise<WriteResult> {
  if (sheet.status !== 'confirmed') return { ok: false, error: 'storage_state' };
  const encoded = encodeSheet(sheet);
  if (!encoded.ok) return encoded;
  try {
    await store.set(SCORE_SHEET_LAST_KEY, encoded.text);
    await discardSheet(store, sheet.id);
    return { ok: true };
  } catch {
    return { ok: false, error: 'storage_write' };
  }
}
