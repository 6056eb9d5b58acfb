import type { RoomView } from '@/contracts/table/view';
import type { RoomSession } from '@/rooms/seat/room-session';

/**
 * Returns the player id that a latecomer has taken over with their chair; null if there is none, or
 * the seat has it already.
 */
export function adoptedSeat(
  { seat, code, identity }: RoomSession,
  room: Pick<RoomView, 'code' | 'selfId' | 'players'>,
): string | null {
  const { selfId, players } = room;
  if (seat === undefined || code !== room.code || selfId === identity.playerId) return null;
  return players.some(({ id }) => id === selfId) ? selfId : null;
}
