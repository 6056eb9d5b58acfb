import type { ProgressionBadge } from '@/contracts/progression';

export const TIERS = ['bronze', 'silver', 'gold', 'legend'] as const;

/** In the order in which the badges page offers them. */
export const FAMILIES = [
  'host',
  'attend',
  'games',
  'online',
  'streak',
  'friends',
  'season',
] as const;

/** The tiers that are painted for each family of pictures, lowest first. */
export const EMBLEM_ART = {
  host: TIERS,
  attend: TIERS.slice(0, 3),
  games: TIERS,
  online: TIERS.slice(0, 3),
  streak: TIERS,
  social: TIERS.slice(0, 3),
  season: TIERS.slice(0, 2),
};

export type ArtFamily = keyof typeof EMBLEM_ART;

export function artFamily(family: string): ArtFamily {
  if (family === 'friends') return 'social';
  return Object.hasOwn(EMBLEM_ART, family) ? (family as ArtFamily) : 'games';
}

/** The picture of a badge; a tier that is not painted shows the highest one that is. */
export function emblemKey(family: string, tier: ProgressionBadge['tier']): string {
  const art = artFamily(family);
  const painted = EMBLEM_ART[art];
  return `${art}-${painted[Math.min(TIERS.indexOf(tier), painted.length - 1)]}`;
}

type BadgeProgress = Pick<ProgressionBadge, 'earned' | 'progress' | 'needsData'>;

export function badgeState({ earned, progress, needsData }: BadgeProgress) {
  if (earned) return 'earned';
  if (needsData !== null || progress === null) return 'untracked';
  return progress > 0 ? 'progress' : 'locked';
}
