import type { ProgressionBadge } from '@/contracts/progression';

export const TIERS = ['bronze', 'silver', 'gold', 'legend'] as const;

/** In the order of the filters on the badges page. */
export const FAMILIES = [
  'host',
  'attend',
  'games',
  'online',
  'streak',
  'friends',
  'season',
] as const;

/** The tiers for which each family has a picture, lowest first. */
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

/**
 * Returns the key of a badge's picture. A tier without a picture gets that of the highest tier that
 * has one.
 */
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

export function badgeCount(badges: readonly Pick<ProgressionBadge, 'earned'>[]) {
  return { earned: badges.filter(({ earned }) => earned).length, total: badges.length };
}

const nearness = ({ progress, target }: ProgressionBadge) => (progress ?? 0) / target;

const nearestFirst = (a: ProgressionBadge, b: ProgressionBadge) => nearness(b) - nearness(a);

/**
 * Returns the badge to show first: the one that the player has begun and is closest to earning, or
 * else the first badge.
 */
export function focusBadge(badges: readonly ProgressionBadge[]): ProgressionBadge | null {
  const started = badges.filter((badge) => badgeState(badge) === 'progress');
  return started.sort(nearestFirst)[0] ?? badges[0] ?? null;
}

/**
 * A new player's first goals. Of the badges that are equally close to being earned, these are shown
 * first, in this order.
 */
const FIRST_GOALS = ['first-attend', 'first-host', 'xo-pro'];

function goalPlace({ id }: ProgressionBadge): number {
  const place = FIRST_GOALS.indexOf(id);
  return place === -1 ? FIRST_GOALS.length : place;
}

/** Returns the group of a badge. Badges of a group are similar, so only one of them is shown. */
function groupOf({ id }: ProgressionBadge): string {
  if (id.includes('tarneeb')) return 'tarneeb';
  return ['four-weeks', 'twelve-weeks', 'year-nights'].includes(id) ? 'streak' : id;
}

/**
 * Returns at most three badges for the player's page: the highest ones earned, then those closest
 * to being earned.
 */
export function shownBadges(badges: readonly ProgressionBadge[]): ProgressionBadge[] {
  const earned = badges
    .filter((badge) => badge.earned)
    .sort((a, b) => TIERS.indexOf(b.tier) - TIERS.indexOf(a.tier));
  const goals = badges
    .filter((badge) => !badge.earned && !badge.needsData)
    .sort((a, b) => nearestFirst(a, b) || goalPlace(a) - goalPlace(b));

  const groups = new Map<string, ProgressionBadge>();
  for (const badge of [...earned, ...goals]) {
    if (!groups.has(groupOf(badge))) groups.set(groupOf(badge), badge);
  }
  return [...groups.values()].slice(0, 3);
}
