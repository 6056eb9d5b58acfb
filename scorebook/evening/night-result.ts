import type { NightResult } from '@/contracts/night';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { scoreSheetResult } from '@/scorebook/engine/storage/result';

/**
 * Turns a finished sheet into what the board of a gathering's evening takes; null while the game
 * goes on.
 */
export function nightResultOf(sheet: ScoreSheet): NightResult | null {
  const result = scoreSheetResult(sheet);
  const lastRound = sheet.rounds.at(-1);
  if (!result || !lastRound) return null;
  return {
    id: result.id,
    game: result.table?.game ?? 'other',
    // The players may have left the game open, and ended it only days later.
    finishedAt: lastRound.at,
    players: result.players.map(({ id, name, avatarId, score, place }) => ({
      id,
      name,
      avatarId,
      score,
      place,
    })),
  };
}
