import { shownStep } from '@/scorebook/entry/shown-step';

import type { ScoreBookState } from './state';

/** Every step, every view and the end of a game are read from the top, unless the controls stay. */
export function scrollKey({ view, setup, sheet, entry }: ScoreBookState): string {
  if (view.kind === 'setup') return `setup:${setup.step}`;
  if (view.kind === 'entry' && sheet && entry) return `entry:${shownStep(sheet, entry)}`;
  return `${view.kind}:${sheet?.status === 'playing'}`;
}
