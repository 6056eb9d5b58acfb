import type { GameResult } from '@/contracts/results';
import { openGameHistory, saveGameResult } from '@/games/history/game-history';
import { keepOnce } from '@/games/history/keep-once';
import { OperationChain } from '@/platform/operation-chain';

const KEPT_KEY = 'online-table.kept.v1';

const writes = new OperationChain();

/**
 * Saves the result of an online game in the history, only once even if both the table's screen and
 * the list of active tables see the game end.
 */
export const keepTableResult = (result: GameResult): Promise<void> =>
  writes.run(async () => {
    await keepOnce(await openGameHistory(), KEPT_KEY, result, saveGameResult);
  });
