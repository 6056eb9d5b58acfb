import type { RoomView } from '@/contracts/table/view';

/** Long enough for everybody to read a won trick. */
const TRICK_READ_MS = 700;
/** The last one of a hand leaves just before the result, which comes after two seconds. */
const LAST_TRICK_READ_MS = 1500;

type Turns = Pick<RoomView, 'botTurn' | 'turnClock'>;

/** While cards are played, that is so only after the last one of a hand: until its result comes. */
export const isNobodyOnTurn = ({ botTurn, turnClock }: Turns): boolean => !botTurn && !turnClock;

/** How long a won trick lies before its winner takes it. */
export const trickPauseMs = (room: Turns): number =>
  isNobodyOnTurn(room) ? LAST_TRICK_READ_MS : TRICK_READ_MS;
