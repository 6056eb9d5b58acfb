import type { Locale } from '@/contracts/locales';
import type { TableSeats } from '@/contracts/table/chairs';
import type { RoomGame } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import { lobbyCopy } from '@/words/lobby';

export type LateRequest = NonNullable<TableSeats['request']>;

/**
 * Returns a newcomer's own request for a chair; null for players, and for newcomers who have not
 * asked.
 */
export const lateRequest = ({ players, selfId, tableSeats }: RoomView): LateRequest | null =>
  players.some(({ id }) => id === selfId) ? null : (tableSeats?.request ?? null);

/** Whether the host has declined this newcomer's request. */
export const wasDeclined = (room: RoomView): boolean => lateRequest(room)?.status === 'declined';

/** Whether this player has left the game and the computer plays in their place. */
export const standingIn = ({ tableSeats, selfId }: RoomView): boolean =>
  tableSeats?.standIns.includes(selfId) ?? false;

/**
 * Whether this player has left the game or is away, and needs a button to come back: the computer
 * moves too fast for them to simply play on. After the end of a game of colour cards, the button
 * lets them play the next one from its start.
 */
export const canReturnToSeat = (room: RoomView): boolean =>
  standingIn(room) || (room.away?.includes(room.selfId) ?? false);

/** Says when a newcomer gets the chair. */
export function whenSeatedText(game: RoomGame, lang: Locale): string {
  const { nextHand, nextCall, nextRound } = lobbyCopy[lang];
  if (game === 'color-cards') return nextRound;
  return game === 'tarneeb' ? nextHand : nextCall;
}
