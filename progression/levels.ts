import type { ProgressionProfile } from '@/contracts/progression';

/** The titles, each with the level at which a player gets it, lowest first. */
const TITLE_STEPS = [
  { level: 1, key: 'guest' },
  { level: 5, key: 'owl' },
  { level: 10, key: 'regular' },
  { level: 20, key: 'pillar' },
  { level: 40, key: 'legend' },
] as const;

type TitleStep = (typeof TITLE_STEPS)[number];

export function titleOf(level: number): TitleStep['key'] {
  return TITLE_STEPS.findLast((step) => step.level <= level)?.key ?? 'guest';
}

export function nextTitle(level: number): TitleStep | null {
  return TITLE_STEPS.find((step) => step.level > level) ?? null;
}

/**
 * Returns all titles, and whether a player of this level has each of them, gets it next, or later.
 */
export function titleTrack(level: number) {
  const next = nextTitle(level);
  return TITLE_STEPS.map((step) => {
    const state = step.level <= level ? 'done' : step === next ? 'next' : 'later';
    return { ...step, state } as const;
  });
}

type LevelXp = Pick<ProgressionProfile, 'level' | 'levelXp' | 'nextLevelXp'>;

export function levelProgress({ level, levelXp, nextLevelXp }: LevelXp) {
  const need = Math.max(1, Math.trunc(nextLevelXp));
  const have = Math.min(Math.max(0, Math.trunc(levelXp)), need);
  return { level, next: level + 1, have, need, remaining: need - have, fraction: have / need };
}

const STREAK_CELLS = 10;

/** Returns `length` cells, of which the last `weeks` are true. */
export function streakCells(weeks: number, length = STREAK_CELLS): boolean[] {
  const lit = Number.isFinite(weeks) ? Math.trunc(weeks) : 0;
  return Array.from({ length }, (_, cell) => cell >= length - lit);
}
