import { shownStep } from '@/scorebook/entry/shown-step';

import type { ScoreBookState } from './state';

/**
 * Changes whenever the page should scroll to its top: with each view and each step of a form that
 * shows new keys, and when the game ends.
 */
export function scrollKey({ view, setup, sheet, entry }: ScoreBookState): string {
  if (view.kind === 'setup') return `setup:${setup.step}`;
  if (view.kind === 'entry' && sheet && entry) return `entry:${shownStep(sheet, entry)}`;
  return `${view.kind}:${sheet?.status === 'playing'}`;
}
