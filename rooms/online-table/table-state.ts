import type { TakeableChair } from '@/contracts/table/chairs';
import type { RoomGame } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import { hasNoSeat } from '@/rooms/requests/room-error';
import type { AccountSeat } from '@/rooms/seat/account-seat';
import type { RoomSession } from '@/rooms/seat/room-session';

import { type TableOpening, usualIdentity } from './opening';

/** What the player fills in before a table is opened or joined. */
export type TableForm = {
  name: string;
  avatarId: number;
  /** Name or face were edited on this screen. */
  changedHere: boolean;
  game: RoomGame;
  trixPartners: boolean;
  level: 1 | 2 | 3;
  levantine: boolean;
  code: string;
};

/** What is known of the player's place at the table. */
export type SeatStatus =
  /** Neither the device nor the service has told yet. */
  | 'unknown'
  /** They have sat there: until the table has been read again, only the way back is offered. */
  | 'away'
  /** They sit at the table that shows, or at none. */
  | 'known';

/** Why the last step failed, and the game it was for: some reasons read differently in each. */
export type TableProblem = { error: unknown; session: RoomSession | null };

export type OnlineTableState = {
  form: TableForm;
  /** The signed-in account: undefined until that is known, null for a guest. */
  scope: string | null | undefined;
  seatStatus: SeatStatus;
  /** A step of the player's is under way. */
  busy: boolean;
  session: RoomSession | null;
  room: RoomView | null;
  problem: TableProblem | null;
  notice: 'offline' | 'copied' | 'left' | null;
  /** Those that somebody who came too late may ask for. */
  chairs: TakeableChair[];
  /** A table of this game where the player still sits, offered above the form. */
  wayBack: string | null;
  /** The chair that the account holds at the table, maybe from another device. */
  accountSeat: AccountSeat | null;
  /** A seat kept on this device before the sign-in, for the player to claim. */
  legacySeat: RoomSession | null;
  autoClaimFailed: boolean;
  /** A table against the computer is being set up. */
  soloStarted: boolean;
  /** What became of the finished game's result. */
  kept: 'saved' | 'error' | null;
};

/** Before the device and the service have told anything. */
export const UNREAD = {
  scope: undefined,
  busy: false,
  session: null,
  room: null,
  problem: null,
  notice: null,
  wayBack: null,
  accountSeat: null,
  legacySeat: null,
  autoClaimFailed: false,
  kept: null,
} satisfies Partial<OnlineTableState>;

/** `isAwaited`: somebody may wait for the player at the table to which the screen leads. */
export const firstState = (opening: TableOpening, isAwaited: boolean): OnlineTableState => ({
  form: {
    ...usualIdentity(opening),
    changedHere: false,
    game: opening.initialGame,
    level: 1,
    levantine: false,
    trixPartners: opening.gathering?.partners === true,
    code: opening.initialCode ?? '',
  },
  ...UNREAD,
  seatStatus: isAwaited ? 'away' : 'unknown',
  chairs: [],
  soloStarted: false,
});

/** One part of the table reads the whole state, and changes only its share. */
export type StateSlice<Names extends keyof OnlineTableState> = {
  readonly snapshot: () => OnlineTableState;
  readonly change: (changes: Partial<Pick<OnlineTableState, Names>>) => void;
};

/** Whether there is a table to return to from the page. */
export const canReturn = ({ wayBack, session, problem, chairs }: OnlineTableState): boolean =>
  wayBack !== null ||
  (session !== null && !session.recovery && chairs.length === 0 && !hasNoSeat(problem?.error));

/** Whether the account may have a seat here already: a new one is then not offered. */
export const offersSeat = (state: OnlineTableState): boolean => {
  const { scope, seatStatus, legacySeat, accountSeat, room, session } = state;
  // The way back leads to it.
  if (seatStatus === 'away') return false;
  return (
    !!scope && (legacySeat !== null || (accountSeat !== null && (!room || !!session?.recovery)))
  );
};

/** Whether another table can be opened or joined. */
export const offersForm = (state: OnlineTableState): boolean => {
  if (state.room || state.seatStatus === 'away') return false;
  // Whoever came for a game may leave its old seat to the other device.
  return !offersSeat(state) || (!state.legacySeat && state.form.code === '');
};
