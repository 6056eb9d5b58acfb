import type { AccountSeat } from './account-seat';
import type { RoomSession } from './room-session';

export type SeatClaimFacts = {
  /** The signed-in account; null if the player is not signed in, undefined until that is known. */
  scope: string | null | undefined;
  /** Whether seats can be bound to accounts where this table is played. */
  grants: boolean;
  /** The code of the table on the screen. */
  roomCode: string | undefined;
  saved: RoomSession | null;
  /** Whether a seat from before the sign-in waits for the player to claim it. */
  legacy: boolean;
  accountSeat: AccountSeat | null;
};

/** Returns a key for the seat that has yet to be bound to the account, or null if there is none. */
function claimKey(facts: SeatClaimFacts): string | null {
  const { scope, grants, roomCode, saved, legacy, accountSeat } = facts;
  if (!scope || !grants || !roomCode || legacy || saved?.code !== roomCode) return null;
  if (saved.accountBound || saved.recovery) return null;
  const { playerId } = saved.identity;
  return accountSeat && accountSeat.playerId !== playerId ? null : `${roomCode}:${playerId}`;
}

/**
 * Returns the key of the seat to bind now without asking the player, or null. `tried` is the key of
 * the last attempt.
 */
export function autoClaimSeat(facts: SeatClaimFacts, tried: string | null): string | null {
  const key = claimKey(facts);
  return key === tried ? null : key;
}

/**
 * Whether a seat is still to be bound to the account; false after a failed attempt. `failed` is the
 * key of the seat for which the last attempt failed.
 */
export function seatClaimPending(facts: SeatClaimFacts, failed: string | null): boolean {
  const key = claimKey(facts);
  return key !== null && key !== failed;
}

/** Returns the account's seat only if it was looked up for the table on the screen. */
export const seatAtTable = (
  seat: AccountSeat | null,
  lookedUpFor: string | undefined,
  roomCode: string | undefined,
): AccountSeat | null => (roomCode && lookedUpFor === roomCode ? seat : null);
