import type { RoomView } from '@/contracts/table/view';
import type { RoomSession } from '@/rooms/seat/room-session';

/** The player id under which somebody who came late was given the computer's chair. */
export function adoptedSeat(
  { seat, code, identity }: RoomSession,
  room: Pick<RoomView, 'code' | 'selfId' | 'players'>,
): string | null {
  const { selfId, players } = room;
  if (seat === undefined || code !== room.code || selfId === identity.playerId) return null;
  return players.some(({ id }) => id === selfId) ? selfId : null;
}
