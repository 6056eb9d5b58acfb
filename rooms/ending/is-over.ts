import { failedWith } from '@/contracts/refusals';
import type { RoomView } from '@/contracts/table/view';
import { isLastScored } from '@/games/kit/last-round';
import { wasDeclined } from '@/rooms/lobby/late';
import { isTableGone } from '@/rooms/requests/room-error';

/** Whether the current game has ended. Another match may follow at the same table. */
export const gameIsOver = (phase: string | undefined): boolean =>
  phase === 'finished' || phase === 'closed';

/**
 * Whether the result of the present game is known. In games with rounds, that is before the host
 * shows it: they may open the next game instead.
 */
export const isScored = (room: RoomView): boolean =>
  isLastScored(room.party ?? room.teamGame ?? room);

/**
 * Whether nothing more will be played at the table. Only at colour cards does another match follow
 * a finished one.
 */
export const tableIsOver = ({ game, phase }: { game: string; phase: string }): boolean =>
  gameIsOver(phase) && !(game === 'color-cards' && phase === 'finished');

/**
 * Whether this player is done with the table, though others may play on: it is over, or the host
 * declined their request for a chair.
 */
export const playerIsDone = (room: RoomView): boolean => tableIsOver(room) || wasDeclined(room);

/**
 * Whether the player has no reason to return to a table, judged by its view or by the error that
 * came instead; false if it was not read.
 */
export const hasNothingLeft = (room: RoomView | Error | undefined): boolean =>
  room instanceof Error
    ? isTableGone(room) || failedWith(room, 'unauthorized')
    : room !== undefined && playerIsDone(room);
