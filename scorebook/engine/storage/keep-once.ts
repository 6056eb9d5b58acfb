import { z } from 'zod';

import type { Locale } from '@/contracts/locales';
import type { GameResult } from '@/contracts/results';
import type { KeyValueStore } from '@/platform/key-value-store';

import type { ScoreSheet } from '../sheet';
import { scoreSheetResult } from './result';

export const SCORE_SHEET_KEPT_KEY = 'score-sheet.kept.v1';
const MAX_KEPT = 200;

/** How the history keeps a result. */
type SaveResult = (store: KeyValueStore, result: GameResult) => Promise<unknown>;

/** Puts a confirmed sheet into the history, unless it was put there before. */
export async function keepScoreSheetOnce(
  store: KeyValueStore,
  sheet: ScoreSheet,
  save: SaveResult,
  options: { lang?: Locale } = {},
): Promise<boolean> {
  const result = sheet.status === 'confirmed' && scoreSheetResult(sheet, options);
  if (!result) return false;
  const kept = await readKept(store);
  if (kept.includes(result.id)) return false;

  await save(store, result);
  await store.set(SCORE_SHEET_KEPT_KEY, JSON.stringify([result.id, ...kept].slice(0, MAX_KEPT)));
  return true;
}

async function readKept(store: KeyValueStore): Promise<string[]> {
  try {
    const ids = z
      .array(z.unknown())
      .parse(JSON.parse((await store.get(SCORE_SHEET_KEPT_KEY)) ?? ''));
    return ids.filter((id) => typeof id === 'string');
  } catch {
    return [];
  }
}
