import type { RoomView } from '@/contracts/table/view';

/** Returns the index of the player at this phone; -1 for a spectator. */
export const ownSeat = ({ players, selfId }: RoomView): number =>
  players.findIndex(({ id }) => id === selfId);
