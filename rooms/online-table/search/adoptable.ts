import type { RoomGame } from '@/contracts/table/games';
import type { RoomSession } from '@/rooms/seat/room-session';

type Opened = { initialCode?: string; initialGame: RoomGame; gatheringCode?: string };

/**
 * Whether a saved seat is for the table `initialCode` or, without that, for the same game and
 * gathering.
 */
export function adoptable(
  { code, game, gathering }: RoomSession,
  { initialCode, initialGame, gatheringCode }: Opened,
): boolean {
  if (initialCode) return code === initialCode;
  return game === initialGame && gathering?.nuvraCode === gatheringCode;
}
