import { shownStep } from '@/scorebook/entry/shown-step';

import type { ScoreBookState } from './state';

/**
 * Changes whenever the page should scroll to its top: with the view, the step of the setup or the
 * question on the screen, and when the game ends.
 */
export function scrollKey({ view, setup, sheet, entry }: ScoreBookState): string {
  if (view.kind === 'setup') return `setup:${setup.step}`;
  if (view.kind === 'entry' && sheet && entry) return `entry:${shownStep(sheet, entry)}`;
  return `${view.kind}:${sheet?.status === 'playing'}`;
}
