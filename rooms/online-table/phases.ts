import type { RoomView } from '@/contracts/table/view';

import { lateRequest } from '../lobby/late';

export const overIn = (phase: string | undefined): boolean =>
  phase === 'finished' || phase === 'closed';

/** A colour-card table goes on with the next match. */
export const goesOn = ({ game, phase }: { game: string; phase: string }): boolean =>
  !overIn(phase) || (game === 'color-cards' && phase === 'finished');

/** Whether the player has nothing more to expect there. */
export const isDone = (view: RoomView): boolean =>
  !goesOn(view) || lateRequest(view)?.status === 'declined';
