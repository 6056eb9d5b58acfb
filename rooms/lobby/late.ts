import type { Locale } from '@/contracts/locales';
import type { TableSeats } from '@/contracts/table/chairs';
import type { RoomGame } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import { lobbyCopy } from '@/words/lobby';

export type LateRequest = NonNullable<TableSeats['request']>;

/** The chair that a newcomer asked for; null for everybody who plays. */
export const lateRequest = ({ players, selfId, tableSeats }: RoomView): LateRequest | null =>
  players.some(({ id }) => id === selfId) ? null : (tableSeats?.request ?? null);

/** The host does not want the newcomer at this table. */
export const wasDeclined = (room: RoomView): boolean => lateRequest(room)?.status === 'declined';

/** Whether the viewer has left, and the computer plays on. */
export const standingIn = ({ tableSeats, selfId }: RoomView): boolean =>
  tableSeats?.standIns.includes(selfId) ?? false;

/** The same for somebody who let the time run out: the computer is too quick to be forestalled. */
export const isPlayedForMe = (room: RoomView): boolean =>
  standingIn(room) || (room.away?.includes(room.selfId) ?? false);

/** When a newcomer sits down. */
export function whenSeatedText(game: RoomGame, lang: Locale): string {
  const { nextHand, nextCall } = lobbyCopy[lang];
  return game === 'tarneeb' ? nextHand : nextCall;
}
