import { BADGE_IDS } from '@/contracts/badge-ids';
import type { ProgressionProfile } from '@/contracts/progression';

/** Returns what the service sends for a player who has played a little. */
export const profileOf = (changes: Partial<ProgressionProfile> = {}): ProgressionProfile => ({
  totalXp: 120,
  level: 2,
  levelXp: 20,
  nextLevelXp: 125,
  streak: { weeks: 1, longest: 1, multiplier: 1 },
  counts: { hosted: 0, attended: 1, games: 4 },
  badges: BADGE_IDS.map((id) => ({
    id,
    family: 'host',
    tier: 'bronze',
    icon: 'tpl-nuvra',
    earned: false,
    progress: 0,
    target: 10,
    needsData: null,
  })),
  weeklyBoardOptOut: false,
  calendar: 'UTC-Monday',
  ...changes,
});
