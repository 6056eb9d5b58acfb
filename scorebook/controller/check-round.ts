import { applySheet } from '@/scorebook/engine/actions/apply';
import { entryInput } from '@/scorebook/engine/entry/entry';
import { editPreview, entryPreview } from '@/scorebook/engine/entry/preview';
import type { RoundEntryState } from '@/scorebook/engine/entry/state';
import type { RoundPoints } from '@/scorebook/engine/scoring/score-round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

import type { Problem } from './problem';

type CheckedRound = { preview: RoundPoints | null; refusal: Problem | null };

/**
 * What a round would score once it is recorded, or why the sheet would refuse it. Both are null
 * until the answers make a round.
 */
export function checkRound(
  sheet: ScoreSheet,
  entry: RoundEntryState,
  editedId: string | null,
): CheckedRound {
  const input = entryInput(sheet, entry);
  if (!input) return { preview: null, refusal: null };
  const preview = editedId ? editPreview(sheet, editedId, entry) : entryPreview(sheet, entry);
  if (preview) return { preview, refusal: null };

  const at = sheet.updatedAt;
  const tried = applySheet(
    sheet,
    editedId
      ? { type: 'editRound', id: editedId, at, input }
      : { type: 'round', id: 'check', at, input },
  );
  if (tried.ok) return { preview, refusal: null };
  // The correction is right, but the game would have been over before the later rounds.
  const isTooEarly = editedId !== null && tried.error === 'finished';
  return { preview, refusal: isTooEarly ? 'undoFirst' : tried.error };
}
