/*
 * Turns a confirmed sheet into a result and passes it to the shared `keepOnce`, under a key of its
 * own.
 */
import type { Locale } from '@/contracts/locales';
import { keepOnce, type SaveResult } from '@/games/history/keep-once';
import type { KeyValueStore } from '@/platform/key-value-store';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

import { scoreSheetResult } from './result';

export const SCORE_SHEET_KEPT_KEY = 'score-sheet.kept.v1';

/** Puts a confirmed sheet into the history, unless it was put there before. */
export async function keepScoreSheetOnce(
  store: KeyValueStore,
  sheet: ScoreSheet,
  save: SaveResult,
  options: { lang?: Locale } = {},
): Promise<boolean> {
  // False for an unconfirmed sheet, which is then never converted; without a result, nothing is
  // saved.
  const result = sheet.status === 'confirmed' && scoreSheetResult(sheet, options);
  return result ? keepOnce(store, SCORE_SHEET_KEPT_KEY, result, save) : false;
}
