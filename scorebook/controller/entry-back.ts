import { currentStep, entryReducer, stepsFor } from '@/scorebook/engine/entry/entry';
import { replaceAt } from '@/scorebook/engine/entry/form';
import type { RoundEntryState } from '@/scorebook/engine/entry/state';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { biddingOrder } from '@/scorebook/entry/bidding-order';

/** The entry without its last answer, or null when no answer can be taken back. */
export function entryBack(
  sheet: ScoreSheet,
  entry: RoundEntryState,
  isEditing: boolean,
): RoundEntryState | null {
  if (entry.kind === 'fortyone' && entry.phase === 'bids') {
    const last = biddingOrder(sheet).findLast((seat) => entry.bids[seat] !== null);
    return last === undefined ? null : { ...entry, bids: replaceAt(entry.bids, last, null) };
  }
  const steps = stepsFor(sheet, entry);
  const previous = steps[steps.indexOf(currentStep(sheet, entry)) - 1];
  // The contract of a recorded round cannot be changed.
  if (!previous || (isEditing && previous === 'contract')) return null;
  return entryReducer(sheet, entry, { type: 'back' });
}
