import type { GameResult } from '@/contracts/results';
import { keepOnce, type SaveResult } from '@/games/history/keep-once';
import { codeFromUuid, localGameResult } from '@/games/history/local-result';
import type { KeyValueStore } from '@/platform/key-value-store';

import type { DominoSnapshot } from './record';
import { dominoSides } from './rules/state';

export const DOMINO_KEPT_KEY = 'domino.kept.v1';

/**
 * Returns the result of a finished match, in which both partners of a pair have the pair's total.
 * Null for an unfinished match, and for a game by the classic rules.
 */
export function dominoResult(saved: DominoSnapshot): GameResult | null {
  const { id, roster, game, match, finishedAt } = saved;
  if (!match || finishedAt === null) return null;
  const sides = dominoSides(game);
  const scores = sides.map((side) => match.totals[side]);
  const ids = roster.map((entry) => entry.id);
  const result = localGameResult('domino', roster, scores, {
    id: codeFromUuid(id),
    ids,
    finishedAt,
  });
  return (
    result && {
      ...result,
      players: result.players.map((player, seat) => ({
        ...player,
        ...(game.mode === 'teams' && { team: sides[seat] === 0 ? (0 as const) : (1 as const) }),
        place: 1 + match.totals.filter((total) => total > scores[seat]).length,
      })),
    }
  );
}

/**
 * Saves the result in the history, unless it has been saved there before. Returns whether it did.
 */
export async function keepDominoOnce(
  store: KeyValueStore,
  saved: DominoSnapshot,
  save: SaveResult,
): Promise<boolean> {
  const result = dominoResult(saved);
  return result !== null && keepOnce(store, DOMINO_KEPT_KEY, result, save);
}
