import type { GameResult } from '@/contracts/results';

const MAX_RESULTS = 30;

/**
 * Merges both lists, the game that finished last first. If a result is in both, the device's
 * version is used.
 */
export function mergeHistory(
  local: readonly GameResult[],
  account: readonly GameResult[],
  limit = MAX_RESULTS,
): GameResult[] {
  const byId = new Map([...account, ...local].map((result) => [result.id, result]));
  const time = ({ finishedAt }: GameResult) => Date.parse(finishedAt);
  return [...byId.values()]
    .sort((a, b) => time(b) - time(a) || (a.id < b.id ? -1 : 1))
    .slice(0, limit);
}
