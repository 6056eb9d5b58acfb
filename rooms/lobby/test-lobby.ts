import { baseView, playerId } from '@/contracts/table/test-views';
import { roomView, type RoomView } from '@/contracts/table/view';

export { playerId };

/** Returns the chairs with these players on them, each given by number; null leaves a chair free. */
export const seated = (...players: (number | null)[]) => ({
  seats: players.map((player) => (player === null ? null : playerId(player))),
  first: null,
});

/** Returns a lobby that player 0 hosts, with each player on the chair of their number. */
export function lobbyRoom(changes: Partial<RoomView> = {}): RoomView {
  const { seating = seated(0, 1, 2, 3) } = changes;
  return {
    ...roomView.parse({
      ...baseView,
      game: 'tarneeb',
      revision: 7,
      phase: 'lobby',
      lobby: { leave: true, bots: true, speed: true, reserve: true },
      players: baseView.players.filter(({ id }) => seating.seats.includes(id)),
      seating,
    }),
    ...changes,
  };
}
