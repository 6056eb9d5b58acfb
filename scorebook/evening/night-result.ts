import type { Locale } from '@/contracts/locales';
import type { NightResult } from '@/contracts/night';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { scoreSheetResult } from '@/scorebook/engine/storage/result';

/** When the last round is older, the players have only cleared away a game that was left open. */
const LEFT_OPEN_MS = 12 * 3_600_000;

/** Returns when the players stopped playing; null while the game goes on. */
export function playedUntil({ rounds, endedAt }: ScoreSheet): string | null {
  const last = rounds.at(-1)?.at;
  const isOld = endedAt && last && Date.parse(endedAt) - Date.parse(last) > LEFT_OPEN_MS;
  return isOld ? last : endedAt;
}

/**
 * Turns a finished sheet into what the board of a gathering's evening takes; null while the game
 * goes on.
 */
export function nightResultOf(sheet: ScoreSheet, lang: Locale): NightResult | null {
  const finishedAt = playedUntil(sheet);
  const result = scoreSheetResult(sheet, { lang });
  if (!finishedAt || !result) return null;
  return {
    id: result.id,
    game: result.table?.game ?? 'other',
    finishedAt,
    players: result.players.map(({ id, name, avatarId, score, place }) => ({
      id,
      name,
      avatarId,
      score,
      place,
    })),
  };
}
