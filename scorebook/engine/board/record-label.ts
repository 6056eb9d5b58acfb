import { restoreEntry } from '@/scorebook/engine/entry/entry';
import { nextUp } from '@/scorebook/engine/progress/turn';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

export type RecordLabel =
  { key: 'continueRound' | 'recordTricks' | 'recordBids' } | { key: 'record'; n: number };

/** The label of the button that opens the entry of the next round. */
export function recordLabel(sheet: ScoreSheet): RecordLabel {
  if (restoreEntry(sheet, sheet.draft)) return { key: 'continueRound' };
  if (sheet.game === 'fortyone') return { key: sheet.pending ? 'recordTricks' : 'recordBids' };
  const turn = nextUp(sheet);
  return { key: 'record', n: turn.kind === 'trix' ? turn.contractNo : turn.roundNo };
}
