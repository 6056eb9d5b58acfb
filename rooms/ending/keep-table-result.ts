import type { GameResult } from '@/contracts/results';
import { openGameHistory, saveGameResult } from '@/games/history/game-history';
import { keepOnce } from '@/games/history/keep-once';

const KEPT_KEY = 'online-table.kept.v1';

/**
 * Saves the result of an online game in the history, only once even if both the table's screen and
 * the list of active tables see the game end.
 */
export async function keepTableResult(result: GameResult): Promise<void> {
  await keepOnce(await openGameHistory(), KEPT_KEY, result, saveGameResult);
}
