import type { GameResult } from '@/contracts/results';

import { openGameHistory, updateGameResult } from './game-history';
import { keepOnce } from './keep-once';

/**
 * Saves the result of a game that is stored on this phone. Each score is saved only once: a finished
 * game that is opened again adds nothing, and each new score of a series takes the place of the one
 * before.
 */
export async function keepLocalResult(result: GameResult): Promise<void> {
  const mark = [result.id, ...result.players.map(({ score }) => score)].join(' ');
  const store = await openGameHistory();
  await keepOnce(store, `${result.game}.kept.v1`, result, updateGameResult, mark);
}
