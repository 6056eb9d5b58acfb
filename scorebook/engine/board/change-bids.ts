import type { SheetAction } from '@/scorebook/engine/actions/action';
import { currentStep, startEntry } from '@/scorebook/engine/entry/entry';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

/**
 * Returns the actions that reopen the bids of the current deal for entry, as they were entered;
 * null if there are none.
 */
export function changeBids(sheet: ScoreSheet, at: string): SheetAction[] | null {
  const { pending, status } = sheet;
  if (!pending || status !== 'playing') return null;
  const without = { ...sheet, pending: null };
  const facts = { ...startEntry(without), bids: pending.bids };
  const draft = { step: currentStep(without, facts), facts };
  return [
    { type: 'clearBids', at },
    { type: 'saveDraft', at, draft },
  ];
}
