import type { Locale } from '@/contracts/locales';
import type { ProgressionBadge } from '@/contracts/progression';
import { badgeState } from '@/progression/badges';
import { levelWords } from '@/progression/level-words';
import { fill } from '@/progression/template';

/** How far the player has come with a badge. */
export function badgeStatus(badge: ProgressionBadge, lang: Locale): string {
  const words = levelWords(lang);
  const state = badgeState(badge);
  return state === 'progress'
    ? fill(words.of, { a: badge.progress ?? 0, b: badge.target })
    : words[state];
}
