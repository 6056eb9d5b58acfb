import { currentStep, stepsFor } from '@/scorebook/engine/entry/entry';
import type { EntryStep } from '@/scorebook/engine/entry/form';
import type { RoundEntryState } from '@/scorebook/engine/entry/state';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

/**
 * Whether the keys of the last question stay on the screen when the round is complete. The players
 * may still be tapping them, so no other key and no record button may move under their finger.
 */
function keysStay(entry: RoundEntryState): boolean {
  if (entry.kind !== 'trix') return true;
  return entry.typed || entry.order.length > 0 || entry.counts.some((count) => count !== null);
}

/** The question whose keys are on the screen. */
export function shownStep(sheet: ScoreSheet, entry: RoundEntryState): EntryStep {
  const steps = stepsFor(sheet, entry);
  const step = currentStep(sheet, entry);
  return step === 'review' && keysStay(entry) ? steps[steps.length - 2] : step;
}
