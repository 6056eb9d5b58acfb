import type { ResultPlayer } from '@/contracts/results';
import type { RoomView } from '@/contracts/table/view';

import { isBot } from './computer-players';
import { isAsker } from './question';

/**
 * Returns a player's place after a single hand of domino; undefined in a match and in other games.
 * Points can't decide it: the winner gets none if the other players hold only the tile 0|0.
 */
export const dominoPlace = ({ table, dominoMatch }: RoomView, seat: number): number | undefined => {
  if (table?.kind !== 'domino' || dominoMatch) return undefined;
  return table.winners.includes(seat) ? 1 : 1 + table.winners.length;
};

/**
 * Returns the players with their points. In the number game, the player who asks earns none and is
 * left out, unless they have points from earlier rounds.
 */
export const playersWithPoints = (room: RoomView): ResultPlayer[] =>
  room.players
    .map((player, seat) => ({
      ...player,
      score: room.scores[seat],
      place: dominoPlace(room, seat),
      bot: isBot(room, player.id),
      ...(room.teams && { team: room.teams[seat] }),
    }))
    .filter(({ id, score }) => room.game !== 'number' || !isAsker(room, id) || score > 0);
