import { AVATAR_COUNT } from '@/contracts/avatars';
import { gameResult, type GameResult } from '@/contracts/results';

type LocalIdentity = {
  id: string;
  /** By seat. */
  ids: readonly string[];
  finishedAt: string;
};

/**
 * The result of a game that was played on this phone, or null when it cannot be kept. `face` is the
 * picture's index. Seats without a name or a score are left out.
 */
export function localGameResult(
  game: GameResult['game'],
  seats: readonly { name: string; face: number }[],
  scores: readonly number[],
  { id, ids, finishedAt }: LocalIdentity,
): GameResult | null {
  const players = seats.flatMap(({ name, face }, seat) => {
    const score = scores[seat];
    if (name.trim() === '' || score === undefined) return [];
    const avatarId = Math.min(Math.max(Math.round(face) + 1, 1), AVATAR_COUNT);
    return [{ id: ids[seat], name: name.trim(), avatarId, score: Math.max(0, Math.round(score)) }];
  });
  const selfId = players[0]?.id;
  return gameResult.safeParse({ id, game, finishedAt, selfId, players }).data ?? null;
}

/** The id of a result, in the form of a table's code, from the UUID of the saved game. */
export function codeFromUuid(uuid: string): string {
  const digits = uuid.replaceAll('-', '').toUpperCase();
  if (!/^[0-9A-F]{12,}$/.test(digits)) throw new Error('local-history: not a uuid');
  return digits.slice(0, 12);
}
