import { currentStep, stepsFor } from '@/scorebook/engine/entry/entry';
import type { EntryStep } from '@/scorebook/engine/entry/form';
import type { RoundEntryState } from '@/scorebook/engine/entry/state';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

/**
 * A round is complete before the last finger has left the counters, the faces, the number pad or the number
 * of tricks. What comes in then must not push another key, or the button that records, under that finger.
 */
export function keysStay(entry: RoundEntryState): boolean {
  if (entry.kind !== 'trix') return true;
  return entry.typed || entry.order.length > 0 || entry.counts.some((count) => count !== null);
}

/** The question whose keys are on the screen. */
export function shownStep(sheet: ScoreSheet, entry: RoundEntryState): EntryStep {
  const steps = stepsFor(sheet, entry);
  const step = currentStep(sheet, entry);
  return step === 'review' && keysStay(entry) ? steps[steps.length - 2] : step;
}
