import type { GameResult } from '@/contracts/results';
import { rosterResult } from '@/games/history/local-result';

import type { DominoSnapshot } from './record';
import { dominoSides } from './rules/state';

/**
 * Returns the result of a finished match, in which both partners of a pair have the pair's total.
 * Null for an unfinished match, and for a game by the classic rules.
 */
export function dominoResult(saved: DominoSnapshot): GameResult | null {
  const { game, match, finishedAt } = saved;
  if (!match || finishedAt === null) return null;
  const sides = dominoSides(game);
  const scores = sides.map((side) => match.totals[side]);
  const result = rosterResult('domino', saved, scores);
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

/** Returns the result of a game by the classic rules, or null if it is not over. */
export function classicResult(saved: DominoSnapshot): GameResult | null {
  const { match, finishedAt, game } = saved;
  if (match || finishedAt === null) return null;
  const scores = game.players.map((_, seat) => (game.winners.includes(seat) ? 1 : 0));
  return rosterResult('domino', saved, scores);
}
