import type { GameResult } from '@/contracts/results';
import { codeFromUuid, localGameResult } from '@/games/history/local-result';

import { type FinishedSheddingTable, GAME_ID_PREFIX } from './controller';

/**
 * Earlier times come from phones whose clock was never set; such games are not added to the
 * history.
 */
const FIRST_TIME = Date.parse('2020-01-01T00:00:00.000Z');

/** Returns the UUID in a game's id, or null if it has none. */
export function sheddingGameUuid(gameId: string): string | null {
  if (!gameId.startsWith(GAME_ID_PREFIX)) return null;
  const uuid = gameId.slice(GAME_ID_PREFIX.length);
  return /^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/i.test(uuid) ? uuid : null;
}

/**
 * Returns the result for the history, or null if the game cannot be added to it. `faces`, by seat,
 * is for players who were saved without one.
 */
export function sheddingResult(
  { gameId, finishedAt, roster, winners }: FinishedSheddingTable,
  { faces }: { faces: readonly number[] },
): GameResult | null {
  const uuid = sheddingGameUuid(gameId);
  if (uuid === null || !(Date.parse(finishedAt) >= FIRST_TIME)) return null;
  const seats = roster.map(({ name, seat, face }) => ({ name, face: face ?? faces[seat] ?? seat }));
  const scores = roster.map(({ id }) => (winners.includes(id) ? 1 : 0));
  return localGameResult('shedding', seats, scores, {
    id: codeFromUuid(uuid),
    ids: roster.map(({ seat }) => uuid.slice(0, 24) + (seat + 1).toString(16).padStart(12, '0')),
    finishedAt,
  });
}
