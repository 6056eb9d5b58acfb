import type { ProgressionBoard } from '@/contracts/progression';

type BoardEntry = ProgressionBoard['entries'][number];
export type RankedEntry = BoardEntry & { rank: number };
export type PodiumPlace = { entry: RankedEntry; place: 1 | 2 | 3 };

/** Who has as much XP as another shares their rank. */
function rankBoard(entries: readonly BoardEntry[]): RankedEntry[] {
  return entries.map((entry) => ({
    ...entry,
    rank: 1 + entries.filter(({ xp }) => xp > entry.xp).length,
  }));
}

/** The podium lists its places as they stand: second, first, third. */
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

/** Below the podium; the player's own row stands there in any case. */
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

/** Days until the board starts again; a clock that is wrong still gives a day of this week. */
export function resetDays(weekEndsAt: string, now: number): number {
  const days = Math.ceil((Date.parse(weekEndsAt) - now) / DAY_MS);
  return Number.isFinite(days) ? Math.min(Math.max(days, 1), 7) : 7;
}
