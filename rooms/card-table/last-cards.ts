import type { RoomView } from '@/contracts/table/view';

/** Long enough for everybody to read a won trick. */
const TRICK_READ_MS = 700;
/**
 * The last trick of a hand is taken shortly before the result, which comes two seconds after the
 * last card.
 */
const LAST_TRICK_READ_MS = 1500;

type Turns = Pick<RoomView, 'botTurn' | 'turnClock'>;

/**
 * Whether no player is on turn. While cards are played, this is only so between the last card of a
 * hand and its result.
 */
export const isNobodyOnTurn = ({ botTurn, turnClock }: Turns): boolean => !botTurn && !turnClock;

/** How long a won trick lies before its winner takes it. */
export const trickPauseMs = (room: Turns): number =>
  isNobodyOnTurn(room) ? LAST_TRICK_READ_MS : TRICK_READ_MS;
