import { failedWith } from '@/contracts/refusals';
import type { TakeableChair } from '@/contracts/table/chairs';
import type { RoomGame } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import { isFinal } from '@/rooms/requests/room-error';
import type { AccountSeat } from '@/rooms/seat/account-seat';
import { type RoomSession, wasGranted } from '@/rooms/seat/room-session';

import { type TableOpening, usualIdentity } from './opening';

/** What the player fills in before a table is opened or joined. */
export type TableDraft = {
  name: string;
  avatarId: number;
  /** Whether the player has edited the name or face on this screen. */
  changedHere: boolean;
  game: RoomGame;
  trixPartners: boolean;
  level: 1 | 2 | 3;
  levantine: boolean;
  code: string;
};

/** What this phone knows of the player's seat. */
export type SeatStatus =
  /** The device and the service have not told yet whether there is one. */
  | 'unknown'
  /**
   * The player has, or may have, a table that can't be read yet: until it is, the screen only
   * offers the way back there.
   */
  | 'away'
  /**
   * The search for a seat is over: the player is at the table on screen, or can open or join one.
   */
  | 'known';

/** Why the last action failed, and the seat it was for: some messages depend on its game. */
export type TableProblem = { error: unknown; session: RoomSession | null };

export type OnlineTableState = {
  form: TableDraft;
  /** The signed-in account: undefined until that is known, null if the player is not signed in. */
  scope: string | null | undefined;
  /** Whether this phone keeps an account's session, which the service may refuse by now. */
  mayHaveAccount: boolean;
  seatStatus: SeatStatus;
  /** Whether an action of the player is under way. */
  busy: boolean;
  session: RoomSession | null;
  room: RoomView | null;
  problem: TableProblem | null;
  notice: 'offline' | 'copied' | 'left' | null;
  /** The chairs that a player who came too late may ask for. */
  chairs: TakeableChair[];
  /**
   * The code of a table of this game to which the player can return, offered above the form; null
   * if there is none.
   */
  wayBack: string | null;
  /** The seat that the account has at the table, maybe taken on another device. */
  accountSeat: AccountSeat | null;
  /** A seat kept on this device before the sign-in, for the player to claim. */
  legacySeat: RoomSession | null;
  autoClaimFailed: boolean;
  /** Whether a card game against the computer was asked for on this screen. */
  soloStarted: boolean;
  /** Whether the finished game's result was saved in the history; null if that is not known. */
  kept: 'saved' | 'error' | null;
};

/** The state before the device and the service have told anything. */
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

/**
 * `isAwaited` says that the player probably has a table to return to, where others may be waiting.
 */
export const firstState = (opening: TableOpening, isAwaited: boolean): OnlineTableState => ({
  form: {
    ...usualIdentity(opening),
    changedHere: false,
    game: opening.initialGame,
    level: opening.gathering?.level ?? 1,
    levantine: opening.gathering?.dominoRules === 'levantine',
    trixPartners: opening.gathering?.partners === true,
    code: opening.initialCode ?? '',
  },
  ...UNREAD,
  mayHaveAccount: false,
  seatStatus: isAwaited ? 'away' : 'unknown',
  chairs: [],
  soloStarted: false,
});

/**
 * What one part of the table gets of the state: it reads all of it, but changes only the fields in
 * `Names`.
 */
export type StateSlice<Names extends keyof OnlineTableState> = {
  readonly snapshot: () => OnlineTableState;
  readonly change: (changes: Partial<Pick<OnlineTableState, Names>>) => void;
};

/**
 * Whether the profile tells who plays, so that the player needs no form. A name that is typed on
 * this screen may not be complete yet.
 */
export const isNameKnown = ({ form }: OnlineTableState, { profile }: TableOpening): boolean =>
  profile.name.trim() !== '' && !form.changedHere;

/** Whether there is a table to return to from the page. */
export function canReturn({ wayBack, session, problem, chairs }: OnlineTableState): boolean {
  if (wayBack !== null) return true;
  if (!session || session.recovery || chairs.length > 0) return false;
  // Another device may have the seat, perhaps for good if it has moved too often, or the player must
  // sign in again first. A player who was refused a seat has never sat there.
  return wasGranted(session)
    ? !failedWith(problem?.error, 'seat_recovered', 'recovery_limit', 'unauthenticated')
    : !isFinal(problem?.error);
}

/**
 * Whether the screen offers a seat that the player may already have here, either the account's or
 * one from before the sign-in.
 */
export const offersSeat = (state: OnlineTableState): boolean => {
  const { scope, seatStatus, legacySeat, accountSeat, room, session } = state;
  // The way back already leads to that seat.
  if (seatStatus === 'away') return false;
  return (
    !!scope && (legacySeat !== null || (accountSeat !== null && (!room || !!session?.recovery)))
  );
};

/** Whether the player is to be told that their seat could not be saved to their account. */
export const isSeatUnsaved = (state: OnlineTableState): boolean =>
  !!state.scope &&
  state.room !== null &&
  state.autoClaimFailed &&
  !state.session?.accountBound &&
  !offersSeat(state);

/** Whether the screen shows the form to open or join a table. */
export const offersForm = (state: OnlineTableState): boolean => {
  if (state.room || state.seatStatus === 'away') return false;
  // The account's seat may be in use on another device. A player who came for a game, not for a
  // certain table, can leave it there and open a new table.
  return !offersSeat(state) || (!state.legacySeat && state.form.code === '');
};
