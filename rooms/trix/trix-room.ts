import type { TrixLogEntry, TrixView } from '@/contracts/table/trix';
import type { RoomView } from '@/contracts/table/view';
import { ladderTargets } from '@/table/trick/ladder-layout';

import { doublingState } from './doubling';

export type TrixRoom = RoomView & { trix: TrixView };

export const isTrixRoom = (room: RoomView): room is TrixRoom => room.trix !== undefined;

/** Returns the totals of the two pairs; null if everybody plays alone. */
export const pairTotals = ({ trix }: TrixRoom) => (trix.partners ? trix.sides : null);

export const lastSettled = ({
  trix,
  trixLog,
}: TrixRoom): Pick<TrixLogEntry, 'king' | 'contract' | 'points' | 'counts'> | null =>
  trixLog?.at(-1) ?? trix.lastSettled;

export const shownDoubles = (room: TrixRoom) => {
  const state = doublingState(room);
  return state.kind === 'shown' ? state.doubled : [];
};

/** Returns the cards that the player can lay on the ladder now. */
export function ownTargets({ trix: { phase, turn, selfSeat, board, hand } }: TrixRoom) {
  return phase === 'ladder' && turn === selfSeat ? ladderTargets(board, hand) : [];
}
