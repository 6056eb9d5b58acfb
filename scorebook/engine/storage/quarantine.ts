import { setAside, type Unreadable } from '@/games/session/set-aside';
import type { KeyValueStore } from '@/platform/key-value-store';

export const SCORE_SHEET_UNREADABLE_KEY = 'score-sheet.unreadable.v1';

/** Sets aside a copy of a sheet, or of the list of sheets, that could not be read. */
export const quarantine = (store: KeyValueStore, unreadable: Unreadable): Promise<void> =>
  setAside(
    store,
    SCORE_SHEET_UNREADABLE_KEY,
    { kind: 'lumora-score-sheet-unreadable', schemaVersion: 1 },
    unreadable,
  );
