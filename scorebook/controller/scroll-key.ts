import { currentStep, stepsFor } from '@/scorebook/engine/entry/entry';
import { keysStay } from '@/scorebook/entry/keys-stay';

import type { ScoreBookState } from './state';

/** Every step, every view and the end of a game are read from the top, unless the controls stay. */
export function scrollKey({ view, setup, sheet, entry }: ScoreBookState): string {
  if (view.kind === 'setup') return `setup:${setup.step}`;
  if (view.kind === 'entry' && sheet && entry) {
    const step = currentStep(sheet, entry);
    const controls = step === 'review' && keysStay(entry) ? stepsFor(sheet, entry).at(-2) : step;
    return `entry:${controls}`;
  }
  return `${view.kind}:${sheet?.status === 'playing'}`;
}
