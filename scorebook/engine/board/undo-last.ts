import type { SheetAction } from '@/scorebook/engine/actions/action';
import { applySheet } from '@/scorebook/engine/actions/apply';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

/**
 * Returns the actions that undo the last round. A game that was ended early is continued by this.
 */
export function undoLast(sheet: ScoreSheet, at: string): SheetAction[] {
  const undo: SheetAction = { type: 'undo', at };
  const undone = applySheet(sheet, undo);
  const isStopped = undone.ok && undone.sheet.status === 'ended' && undone.sheet.endedEarly;
  return isStopped ? [undo, { type: 'reopen', at }] : [undo];
}

export const roundUndoable = ({ status, pending, rounds }: ScoreSheet): boolean =>
  status !== 'confirmed' && !pending && rounds.length > 0;
