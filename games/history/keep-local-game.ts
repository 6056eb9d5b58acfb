import type { GameResult } from '@/contracts/results';
import { randomUuid } from '@/platform/random-uuid';

import { keepRosterResult } from './keep-roster-result';

/**
 * Puts a finished game without a saved session into the history; `scores` stand in seat order. The
 * game is over whether that succeeds or not: then it only has no entry.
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
    // Nobody at the table can do anything about it.
  }
}
