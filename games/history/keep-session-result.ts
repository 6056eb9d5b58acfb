import type { GameResult } from '@/contracts/results';

import { openGameHistory, updateGameResult } from './game-history';
import { keepOnce } from './keep-once';

/**
 * Adds the result of a game with a saved session to the history, or fails. Each score is added only
 * once: a finished game that is opened again adds nothing, and each new score of a series takes the
 * place of the one before.
 */
export async function keepSessionResult(result: GameResult): Promise<void> {
  const mark = [result.id, ...result.players.map(({ score }) => score)].join(' ');
  const store = await openGameHistory();
  await keepOnce(store, `${result.game}.kept.v1`, result, updateGameResult, mark);
}
