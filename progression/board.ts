import type { ProgressionBoard } from '@/contracts/progression';

type BoardEntry = ProgressionBoard['entries'][number];
export type RankedEntry = BoardEntry & { rank: number };
export type PodiumPlace = { entry: RankedEntry; place: 1 | 2 | 3 };

/** Adds the ranks. Players with the same XP share a rank. */
function rankBoard(entries: readonly BoardEntry[]): RankedEntry[] {
  return entries.map((entry) => ({
    ...entry,
    rank: 1 + entries.filter(({ xp }) => xp > entry.xp).length,
  }));
}

/**
 * Returns the board as it is shown. The podium lists its places in the order in which they are
 * drawn: second, first, third.
 */
export function boardView(board: ProgressionBoard | null) {
  const ranked = rankBoard(board?.entries ?? []);
  const best = ranked.filter(({ xp }) => xp > 0).slice(0, 3);
  const podium: PodiumPlace[] = ([2, 1, 3] as const)
    .map((place) => ({ entry: best[place - 1], place }))
    .filter(({ entry }) => entry !== undefined);
  return {
    podium,
    rest: ranked.filter((entry) => !best.includes(entry)),
    self: ranked.find((entry) => entry.self) ?? null,
    friends: ranked.filter((entry) => !entry.self).length,
    hidden: board?.optedOut ?? false,
  };
}

/**
 * Returns the rows below the podium. If the user stands on the podium, their row is repeated here.
 */
export function boardRows({ rest, self }: Pick<ReturnType<typeof boardView>, 'rest' | 'self'>) {
  return self && !rest.includes(self) ? [...rest, self] : rest;
}

export function weekSummary(board: ProgressionBoard | null) {
  if (!board) return null;
  const { self, friends, hidden } = boardView(board);
  const { xp = null, rank = null } = self ?? {};
  return { xp, rank, of: board.entries.length, friends, hidden };
}

const DAY_MS = 86_400_000;

/**
 * Returns the number of days until the weekly board starts again: from 1 to 7, even if the phone's
 * clock is wrong.
 */
export function resetDays(weekEndsAt: string, now: number): number {
  const days = Math.ceil((Date.parse(weekEndsAt) - now) / DAY_MS);
  return Number.isFinite(days) ? Math.min(Math.max(days, 1), 7) : 7;
}
