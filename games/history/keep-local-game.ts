import type { GameResult } from '@/contracts/results';
import { randomUuid } from '@/platform/random-uuid';

import { keepRosterResult } from './keep-roster-result';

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
    const finishedAt = new Date().toISOString();
    await keepRosterResult(game, { id: randomUuid(), roster, finishedAt }, scores);
  } catch {
    // The game is over, and the players could do nothing about the error.
  }
}
