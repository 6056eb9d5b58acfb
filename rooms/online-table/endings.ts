import { failedWith } from '@/contracts/refusals';
import type { RoomView } from '@/contracts/table/view';
import { wasDeclined } from '@/rooms/lobby/late';
import { isTableGone } from '@/rooms/requests/room-error';

/** This game has ended. Another match may follow at the same table. */
export const gameIsOver = (phase: string | undefined): boolean =>
  phase === 'finished' || phase === 'closed';

/** The table brings nothing more to anybody: only at colour cards does the next match follow. */
export const tableIsOver = ({ game, phase }: { game: string; phase: string }): boolean =>
  gameIsOver(phase) && !(game === 'color-cards' && phase === 'finished');

/** The table brings nothing more to this player, though others may play on. */
export const playerIsDone = (view: RoomView): boolean => tableIsOver(view) || wasDeclined(view);

/** Whether a look at the table, or its refusal, leaves nothing for which the player would go there. */
export const hasNothingLeft = (table: RoomView | Error | undefined): boolean =>
  table instanceof Error
    ? isTableGone(table) || failedWith(table, 'unauthorized')
    : table !== undefined && playerIsDone(table);
