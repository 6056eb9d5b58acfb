import type { Locale } from '@/contracts/locales';
import type { ResultPlayer } from '@/contracts/results';
import type { RoomView } from '@/contracts/table/view';
import { isBot } from '@/rooms/room-view/computer-players';

export type PanelProps = {
  room: RoomView;
  lang: Locale;
  /** Whether an action is being sent. Until it is answered, no other one can be sent. */
  busy: boolean;
};

/** Returns the index of the player at this phone; -1 for a spectator. */
export const ownSeat = ({ players, selfId }: RoomView) =>
  players.findIndex(({ id }) => id === selfId);

/**
 * Returns a player's place after a single hand of domino; undefined in a match and in other games.
 * Points can't decide it: the winner gets none if the other players hold only the tile 0|0.
 */
export const dominoPlace = ({ table, dominoMatch }: RoomView, seat: number): number | undefined => {
  if (table?.kind !== 'domino' || dominoMatch) return undefined;
  return table.winners.includes(seat) ? 1 : 1 + table.winners.length;
};

/**
 * Whether this player knows the number to guess. The host may have changed since the question was
 * asked, so `askedBy` decides.
 */
export const isAsker = ({ question, players, hostId }: RoomView, id: string): boolean =>
  id === (players[question?.askedBy ?? -1]?.id ?? hostId);

/**
 * Returns the players with their points. In the number game, the player who asks earns none and is
 * left out, unless they have points from earlier rounds.
 */
export const standings = (room: RoomView): ResultPlayer[] =>
  room.players
    .map((player, seat) => ({
      ...player,
      score: room.scores[seat],
      place: dominoPlace(room, seat),
      bot: isBot(room, player.id),
      ...(room.teams && { team: room.teams[seat] }),
    }))
    .filter(({ id, score }) => room.game !== 'number' || !isAsker(room, id) || score > 0);

export const wasRight = ({ question, votes = [] }: RoomView, seat: number): boolean =>
  votes[seat] === (question?.correct ?? 0);
