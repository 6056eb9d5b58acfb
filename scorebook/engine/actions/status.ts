/*
 * Two guards refuse a sheet by its status, and a third function works that status and the end time
 * out afresh from the progress.
 */
import { outcome } from '@/scorebook/engine/progress/outcome';
import type { SheetProgress } from '@/scorebook/engine/progress/progress';
import { mustStayInBounds } from '@/scorebook/engine/progress/replay';
import { must } from '@/scorebook/engine/refusal';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

export function mustBeOpen({ status }: ScoreSheet): void {
  // Comes first so that a confirmed sheet is refused as 'confirmed', not as 'finished'.
  mustNotBeKept({ status });
  must(status === 'playing', 'finished');
}

export function mustNotBeKept({ status }: Pick<ScoreSheet, 'status'>): void {
  must(status !== 'confirmed', 'confirmed');
}

/** Updates whether a sheet's game has ended, and when. */
export function updateStatus(sheet: ScoreSheet, progress: SheetProgress, at: string): ScoreSheet {
  mustStayInBounds(progress);
  const ended = outcome(sheet, progress).status === 'ended';
  // A sheet that stays ended keeps its first end time.
  return {
    ...sheet,
    status: ended ? 'ended' : 'playing',
    endedAt: ended ? (sheet.endedAt ?? at) : null,
  };
}
