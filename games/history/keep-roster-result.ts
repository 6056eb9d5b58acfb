import type { GameResult } from '@/contracts/results';
import type { RosterEntry } from '@/games/session/roster';

import { openGameHistory, saveGameResult } from './game-history';
import { codeFromUuid, localGameResult } from './local-result';

type FinishedGame = { id: string; roster: readonly RosterEntry[]; finishedAt: string | null };

/**
 * Adds a finished game that was played on this phone to the history; `scores` are in seat order.
 */
export async function keepRosterResult(
  game: GameResult['game'],
  { id, roster, finishedAt }: FinishedGame,
  scores: readonly number[],
): Promise<void> {
  const ids = roster.map((entry) => entry.id);
  const result =
    finishedAt === null
      ? null
      : localGameResult(game, roster, scores, { id: codeFromUuid(id), ids, finishedAt });
  if (!result) throw new Error('no_result');
  await saveGameResult(await openGameHistory(), result);
}
