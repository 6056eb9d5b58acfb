import type { SheetAction } from '@/scorebook/engine/actions/action';
import { currentStep, startEntry } from '@/scorebook/engine/entry/entry';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

/** The steps that take the bids of the running deal back into round entry, filled in as they are. */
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
