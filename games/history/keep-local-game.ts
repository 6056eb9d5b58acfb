import type { GameResult } from '@/contracts/results';
import { randomUuid } from '@/platform/random-uuid';

import { openGameHistory, saveGameResult } from './game-history';
import { rosterResult } from './local-result';

/**
 * Adds a finished game that has no saved session to the history; `scores` are in seat order. If
 * that fails, the game is missing there, and no error is reported.
 */
export async function keepLocalGame(
  game: GameResult['game'],
  players: readonly { name: string; face: number }[],
  scores: readonly number[],
): Promise<void> {
  try {
    const roster = players.map((player) => ({ ...player, id: randomUuid() }));
    const result = rosterResult(game, { id: randomUuid(), roster }, scores);
    if (result) await saveGameResult(await openGameHistory(), result);
  } catch {
    // The game is over, and the players could do nothing about the error.
  }
}
