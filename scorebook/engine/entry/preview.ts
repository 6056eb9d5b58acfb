import type { SheetAction } from '@/scorebook/engine/actions/action';
import { applySheet } from '@/scorebook/engine/actions/apply';
import { type RoundPoints, roundPoints } from '@/scorebook/engine/scoring/score-round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

import { entryInput } from './entry';
import type { RoundEntryState } from './state';

/** What an entry would score as a new round; null while it cannot be recorded. */
export function entryPreview(sheet: ScoreSheet, entry: RoundEntryState): RoundPoints | null {
  const input = entryInput(sheet, entry);
  const id = 'preview';
  return input && preview(sheet, id, { type: 'round', id, at: sheet.updatedAt, input });
}

/** What a round would score after the edit; null while the edit cannot be recorded. */
export function editPreview(
  sheet: ScoreSheet,
  id: string,
  entry: RoundEntryState,
): RoundPoints | null {
  const input = entryInput(sheet, entry);
  return input && preview(sheet, id, { type: 'editRound', id, at: sheet.updatedAt, input });
}

function preview(sheet: ScoreSheet, id: string, action: SheetAction): RoundPoints | null {
  const change = applySheet(sheet, action);
  const round = change.ok && change.sheet.rounds.find((one) => one.id === id);
  return round ? roundPoints(sheet, round) : null;
}
