import type { NightResult } from '@/contracts/night';
import type { GameResult } from '@/contracts/results';

/** A kept game as the night board of a gathering takes it. */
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
