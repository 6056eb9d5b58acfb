import { currentStep, entryReducer, stepsFor } from '@/scorebook/engine/entry/entry';
import { replaceAt } from '@/scorebook/engine/entry/form';
import type { RoundEntryState } from '@/scorebook/engine/entry/state';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { biddingOrder } from '@/scorebook/entry/bidding-order';

/**
 * Whether the players have entered several numbers or places for one question. Going back clears
 * them all at once.
 */
export function hasList(entry: RoundEntryState): boolean {
  switch (entry.kind) {
    case 'trix':
      return entry.order.length > 0 || [...entry.counts, ...entry.points].some(isGiven);
    case 'fortyone':
      return entry.taken.some(isGiven);
    case 'free':
      return entry.points.some(isGiven);
    case 'tarneeb':
      return false;
  }
}

const isGiven = (answer: number | null): boolean => answer !== null;

/** The entry at the question before, or null when no answer can be taken back. */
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
  const current = steps.indexOf(currentStep(sheet, entry));
  // A complete list stays on the screen, so that going back leads to the question before it.
  const isListed = hasList(entry) && current === steps.length - 1;
  const previous = steps[current - (isListed ? 2 : 1)];
  // The contract of a recorded round cannot be changed.
  if (!previous || (isEditing && previous === 'contract')) return null;
  const back = (from: RoundEntryState) => entryReducer(sheet, from, { type: 'back' });
  return isListed ? back(back(entry)) : back(entry);
}
