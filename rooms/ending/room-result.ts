import type { GameResult, ResultPlayer } from '@/contracts/results';
import type { RoomView } from '@/contracts/table/view';
import { isBot } from '@/rooms/room-view/computer-players';
import { dominoPlace } from '@/rooms/room-view/players-with-points';

type Earned = Pick<ResultPlayer, 'score' | 'place' | 'team'>;

const sideOf = (player: number) => (player % 2) as 0 | 1;

/** Returns the pair that a player of domino belongs to; undefined if everybody plays alone. */
function dominoPair({ table }: RoomView, player: number): 0 | 1 | undefined {
  const sides = (table?.kind === 'domino' && table.sides) || [];
  return new Set(sides).size < sides.length ? (sides[player] as 0 | 1) : undefined;
}

function result(
  room: RoomView,
  id: string,
  finishedAt: string,
  earned: (player: number) => Earned,
): GameResult {
  const { game, selfId } = room;
  const players = room.players.map((player, at) => ({
    ...player,
    ...earned(at),
    ...(isBot(room, player.id) && { bot: true }),
  }));
  return { id, game, finishedAt, selfId, players };
}

/**
 * Returns the id under which a match is saved: each has a result of its own, and the first uses the
 * table's code alone.
 */
export const colorCardsResultId = (code: string, match: number): string =>
  match > 1 ? `${code}:${match}` : code;

/** Returns the result of the colour-card match that has just ended, or null if none has. */
export function colorCardsResult(room: RoomView, finishedAt: string): GameResult | null {
  const { game, code, colorOutcome, scores, players, partners } = room;
  if (game !== 'color-cards' || !colorOutcome) return null;
  const id = colorCardsResultId(code, colorOutcome.match);
  return result(room, id, finishedAt, (at) => ({
    score: scores[at] ?? 0,
    place: colorOutcome.places[at] ?? players.length,
    ...(partners && { team: sideOf(at) }),
  }));
}

/**
 * Returns the result of a game that has just ended as the history of games stores it. A player who
 * left before the end is marked as a computer player, because the computer played on for them.
 */
export function historyResult(room: RoomView, finishedAt: string): GameResult {
  const result = roomResult(room, finishedAt);
  // Older services tell only who is gone by now.
  const { standIns = [], leftEarly = standIns } = room.tableSeats ?? {};
  if (!leftEarly.includes(room.selfId)) return result;
  const players = result.players.map((player) =>
    player.id === room.selfId ? { ...player, bot: true } : player,
  );
  return { ...result, players };
}

/** Returns the result of a finished table. */
export function roomResult(room: RoomView, finishedAt: string): GameResult {
  const { code, game, scores, teams, trix } = room;
  const partners = game === 'tarneeb' || (game === 'trix' && trix?.partners === true);
  const sides = partners ? trix?.sides : null;
  return (
    colorCardsResult(room, finishedAt) ??
    result(room, code, finishedAt, (at) => {
      const team = partners ? sideOf(at) : (teams?.[at] ?? dominoPair(room, at));
      const score = sides?.[sideOf(at)] ?? scores[at] ?? 0;
      return { score, place: dominoPlace(room, at), ...(team !== undefined && { team }) };
    })
  );
}
