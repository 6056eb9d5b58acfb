import type { GameResult } from '@/contracts/results';
import { openGameHistory, saveGameResult } from '@/games/history/game-history';
import { keepOnce } from '@/games/history/keep-once';
import { OperationChain } from '@/platform/operation-chain';

const KEPT_KEY = 'online-table.kept.v1';

const writes = new OperationChain();

/** Puts the result of an online game into the history, wherever its end is seen first. */
export const keepTableResult = (result: GameResult): Promise<void> =>
  writes.run(async () => {
    await keepOnce(await openGameHistory(), KEPT_KEY, result, saveGameResult);
  });
