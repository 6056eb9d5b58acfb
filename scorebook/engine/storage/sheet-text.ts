import { isPlainRecord } from '@/cards/kernel';
import { isDraft } from '@/scorebook/engine/draft';
import { restoreEntry } from '@/scorebook/engine/entry/entry';
import { replayError } from '@/scorebook/engine/progress/replay';
import { type ScoreSheet, SHEET_KIND, SHEET_SCHEMA_VERSION } from '@/scorebook/engine/sheet';

import { hasSheetShape } from './shape';

const MAX_SHEET_BYTES = 262_144;

export type UnreadableSheet = 'storage_corrupt' | 'storage_limit' | 'storage_version';

export type ReadableSheet = {
  sheet: ScoreSheet;
  /**
   * Whether the answers about an unrecorded round were left out because they did not fit the sheet.
   */
  droppedDraft: boolean;
};

type DecodedSheet = ({ ok: true } & ReadableSheet) | { ok: false; error: UnreadableSheet };

/**
 * Reads a stored sheet. Any mistake in it makes the whole sheet unreadable, except in the answers
 * about an unrecorded round, which are left out.
 */
export function decodeSheet(text: string): DecodedSheet {
  if (utf8Length(text) > MAX_SHEET_BYTES) return { ok: false, error: 'storage_limit' };
  try {
    const value: unknown = JSON.parse(text);
    if (isPlainRecord(value) && value.kind === SHEET_KIND) {
      if (value.schemaVersion !== SHEET_SCHEMA_VERSION) {
        return { ok: false, error: 'storage_version' };
      }
      if (hasSheetShape(value) && !replayError(value)) {
        const droppedDraft = value.draft !== null && !isDraftOf(value);
        const sheet = droppedDraft ? { ...value, draft: null } : value;
        return { ok: true, sheet, droppedDraft };
      }
    }
  } catch {
    // A text that cannot be parsed is reported as corrupt below.
  }
  return { ok: false, error: 'storage_corrupt' };
}

const isDraftOf = (sheet: ScoreSheet): boolean =>
  sheet.status === 'playing' && isDraft(sheet.draft) && restoreEntry(sheet, sheet.draft) !== null;

/**
 * Returns the text to store. It is read back first, so that no sheet is stored that could not be
 * read later.
 */
export function encodeSheet(
  sheet: ScoreSheet,
): { ok: true; text: string } | { ok: false; error: UnreadableSheet } {
  const text = JSON.stringify({ ...sheet, pile: undefined });
  const decoded = decodeSheet(text);
  return decoded.ok ? { ok: true, text } : decoded;
}

function utf8Length(text: string): number {
  let bytes = 0;
  for (const character of text) {
    const point = character.codePointAt(0)!;
    if (point < 0x80) bytes += 1;
    else if (point < 0x800) bytes += 2;
    else bytes += point < 0x10000 ? 3 : 4;
  }
  return bytes;
}
