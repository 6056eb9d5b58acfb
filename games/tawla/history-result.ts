import type { GameResult } from '@/contracts/results';
import { rosterResult } from '@/games/history/local-result';

import type { TawlaSnapshot } from './record';
import { computerSeat } from './session';

/** Returns the result of a won match for the history; null before the match is won. */
export function tawlaHistoryResult(saved: TawlaSnapshot): GameResult | null {
  if (saved.finishedAt === null) return null;
  const result = rosterResult('tawla', saved, saved.game.score);
  const bot = computerSeat(saved);
  if (result && bot !== null) result.players[bot].bot = true;
  return result;
}
