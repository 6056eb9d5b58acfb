import { AVATAR_COUNT } from '@/contracts/avatars';
import { gameResult, type GameResult } from '@/contracts/results';

type LocalIdentity = {
  id: string;
  /** The players' ids, by seat. */
  ids: readonly string[];
  finishedAt: string;
};

/**
 * Returns the result of a game that was played on this phone, or null if it is not valid for the
 * history. `face` is the index of the player's picture. Seats without a name or a score are left
 * out.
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

type PlayedGame = {
  id: string;
  roster: readonly { id: string; name: string; face: number }[];
  /** Missing or null if the game has no time of its own: then it is over now. */
  finishedAt?: string | null;
};

/** Returns the result of a game whose players have ids; `scores` are in seat order. */
export function rosterResult(
  game: GameResult['game'],
  { id, roster, finishedAt }: PlayedGame,
  scores: readonly number[],
): GameResult | null {
  return localGameResult(game, roster, scores, {
    id: codeFromUuid(id),
    ids: roster.map((player) => player.id),
    finishedAt: finishedAt ?? new Date().toISOString(),
  });
}

/** Turns the UUID of a game into the id of its result, which has the form of a table's code. */
export function codeFromUuid(uuid: string): string {
  const digits = uuid.replaceAll('-', '').toUpperCase();
  if (!/^[0-9A-F]{12,}$/.test(digits)) throw new Error('local-history: not a uuid');
  return digits.slice(0, 12);
}
