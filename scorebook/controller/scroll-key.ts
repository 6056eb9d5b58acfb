import { currentStep } from '@/scorebook/engine/entry/entry';

import type { ScoreBookState } from './state';

/** Every step, view and turn of the game is read from its top. */
export function scrollKey({ view, setup, sheet, entry }: ScoreBookState): string {
  if (view.kind === 'setup') return `setup:${setup.step}`;
  if (view.kind === 'entry' && sheet && entry) return `entry:${currentStep(sheet, entry)}`;
  return `${view.kind}:${sheet?.status ?? ''}`;
}
