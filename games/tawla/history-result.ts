import type { GameResult } from '@/contracts/results';
import { codeFromUuid, localGameResult } from '@/games/history/local-result';

import type { TawlaSnapshot } from './record';
import { computerSeat } from './session';

/** Returns the result of a won match for the history; null before the match is won. */
export function tawlaHistoryResult(saved: TawlaSnapshot): GameResult | null {
  const { id, roster, game, finishedAt } = saved;
  if (finishedAt === null) return null;
  const ids = roster.map((player) => player.id);
  const identity = { id: codeFromUuid(id), ids, finishedAt };
  const result = localGameResult('tawla', roster, game.score, identity);
  const bot = computerSeat(saved);
  if (result && bot !== null) result.players[bot].bot = true;
  return result;
}
