import type { GameResult } from '@/contracts/results';
import { codeFromUuid, localGameResult } from '@/games/history/local-result';

import type { TawlaSnapshot } from './record';
import { computerSeat } from './session';

/** A won match as the history keeps it. */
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
