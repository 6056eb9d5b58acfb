import { playerId, trixTable } from '@/contracts/table/test-views';
import { roomView, type RoomView } from '@/contracts/table/view';

export { playerId };

/** Player ids by chair; null for a free one. */
export const seated = (...players: (number | null)[]) => ({
  seats: players.map((player) => (player === null ? null : playerId(player))),
  first: null,
});

/** A lobby that player 0 hosts, with everybody on the chair of their number. */
export function lobbyRoom(changes: Partial<RoomView> = {}): RoomView {
  const { seating = seated(0, 1, 2, 3) } = changes;
  const { players } = roomView.parse(trixTable);
  return {
    ...roomView.parse({
      code: '0A1B2C3D4E5F',
      game: 'tarneeb',
      locale: 'ar',
      revision: 7,
      phase: 'lobby',
      round: 0,
      scores: [0, 0, 0, 0],
      hostId: playerId(0),
      selfId: playerId(0),
      expiresAt: '2026-05-02T02:00:00.000Z',
      received: 0,
      submitted: false,
      lobby: { leave: true, bots: true, speed: true, reserve: true },
      players: players.filter(({ id }) => seating.seats.includes(id)),
      seating,
    }),
    ...changes,
  };
}
