import type { AccountSeat } from './account-seat';
import type { RoomSession } from './room-session';

export type SeatClaimFacts = {
  /** Undefined while nobody knows yet who is signed in; null for a guest. */
  scope: string | null | undefined;
  /** Whether seats can be bound to accounts where this table is played. */
  grants: boolean;
  /** Of the table on screen. */
  roomCode: string | undefined;
  saved: RoomSession | null;
  /** A seat from before the sign-in waits for the player to claim it. */
  legacy: boolean;
  accountSeat: AccountSeat | null;
};

/** Names the seat that the account should have and has not yet. */
function claimKey(facts: SeatClaimFacts): string | null {
  const { scope, grants, roomCode, saved, legacy, accountSeat } = facts;
  if (!scope || !grants || !roomCode || legacy || saved?.code !== roomCode) return null;
  if (saved.accountBound || saved.recovery) return null;
  const { playerId } = saved.identity;
  return accountSeat && accountSeat.playerId !== playerId ? null : `${roomCode}:${playerId}`;
}

/** The claim to make without being asked. `tried` is the one made last. */
export function autoClaimSeat(facts: SeatClaimFacts, tried: string | null): string | null {
  const key = claimKey(facts);
  return key === tried ? null : key;
}

/** Whether a claim is still to come or under way. `failed` is the one that came to nothing. */
export function seatClaimPending(facts: SeatClaimFacts, failed: string | null): boolean {
  const key = claimKey(facts);
  return key !== null && key !== failed;
}

/** A seat that was looked up for one table says nothing about another. */
export const seatAtTable = (
  seat: AccountSeat | null,
  lookedUpFor: string | undefined,
  roomCode: string | undefined,
): AccountSeat | null => (roomCode && lookedUpFor === roomCode ? seat : null);
