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

export function badgeCount(badges: readonly Pick<ProgressionBadge, 'earned'>[]) {
  return { earned: badges.filter(({ earned }) => earned).length, total: badges.length };
}

const nearness = ({ progress, target }: ProgressionBadge) => (progress ?? 0) / target;

const nearestFirst = (a: ProgressionBadge, b: ProgressionBadge) => nearness(b) - nearness(a);

/** The badge to show first: the one that is nearest to being earned. */
export function focusBadge(badges: readonly ProgressionBadge[]): ProgressionBadge | null {
  const started = badges.filter((badge) => badgeState(badge) === 'progress');
  return started.sort(nearestFirst)[0] ?? badges[0] ?? null;
}

/** What a new player can earn soonest. */
const FIRST_GOALS = ['first-attend', 'first-host', 'xo-pro'];

function goalPlace({ id }: ProgressionBadge): number {
  const place = FIRST_GOALS.indexOf(id);
  return place === -1 ? FIRST_GOALS.length : place;
}

/** Badges of one group tell the same story: one of them is enough. */
function groupOf({ id }: ProgressionBadge): string {
  if (id.includes('tarneeb')) return 'tarneeb';
  return ['four-weeks', 'twelve-weeks', 'year-nights'].includes(id) ? 'streak' : id;
}

/** At most three to be proud of or to aim for. */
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
