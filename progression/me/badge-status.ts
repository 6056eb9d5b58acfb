import type { Locale } from '@/contracts/locales';
import type { ProgressionBadge } from '@/contracts/progression';
import { fillPlain } from '@/packages/ui/text';
import { badgeState } from '@/progression/badges';
import { levelWords } from '@/progression/level-copy';

/**
 * Returns the words for the state of a badge, or how far the player has come if they have begun to
 * earn it.
 */
export function badgeStatus(badge: ProgressionBadge, lang: Locale): string {
  const words = levelWords(lang);
  const state = badgeState(badge);
  return state === 'progress'
    ? fillPlain(words.of, { a: badge.progress ?? 0, b: badge.target })
    : words[state];
}
