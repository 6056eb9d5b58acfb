import type { NightResult } from '@/contracts/night';
import type { GameResult } from '@/contracts/results';

/** Turns the result of a game into what the board of a gathering's evening takes. */
export const nightResultOf = ({ id, finishedAt, players, table }: GameResult): NightResult => ({
  id,
  game: table?.game ?? 'other',
  finishedAt,
  players: players.map(({ id: playerId, name, avatarId, score, place }) => ({
    id: playerId,
    name,
    avatarId,
    score,
    place,
  })),
});
