import { failedWith } from '@/contracts/refusals';
import type { RoomView } from '@/contracts/table/view';
import { gameIsOver, playerIsDone } from '@/rooms/ending/is-over';
import { standingIn } from '@/rooms/lobby/late';
import { soloKeeps } from '@/rooms/online-table/parts/solo';
import { isFinal } from '@/rooms/requests/room-error';
import { isHost } from '@/rooms/room-view/is-host';
import type { AccountSeat } from '@/rooms/seat/account-seat';
import type { RoomSession } from '@/rooms/seat/room-session';

/** What is known of one table where the player may have a seat. */
export type SeatCandidate = {
  /**
   * The seat kept on this device; it has no `code` while the request for a new table is unanswered.
   */
  seat: RoomSession | null;
  /**
   * Whether the seat was taken before the sign-in: it may belong to another person than the
   * account.
   */
  isGuests?: boolean;
  /**
   * The account's seat, whichever device took it; null if it has none, undefined if that is not
   * known.
   */
  accountSeat?: AccountSeat | null;
  /**
   * The table as the seat sees it now, or the error that came instead; undefined if it was not
   * read.
   */
  room?: RoomView | Error;
};

type Opened = {
  /**
   * The code of the table to show; undefined when the screen was opened for a game and has no table
   * yet.
   */
  code?: string;
  /** Whether the screen is only for tables against the computer. */
  solo: boolean;
  /** Whether the player has just asked for a new table. */
  waits: boolean;
};

export type OpeningSeat = {
  /** The table with which the screen begins; null if there is none. */
  at: SeatCandidate | null;
  /** The code of another running table to which the player can return; null if there is none. */
  wayBack: string | null;
};

const roomOf = ({ room }: SeatCandidate): RoomView | null =>
  room instanceof Error ? null : (room ?? null);

/**
 * Whether the table could not be read, for example without a connection. The player may still have
 * a seat there.
 */
const isUnread = ({ room }: SeatCandidate): boolean => room instanceof Error && !isFinal(room);

/**
 * Whether the player may want to go back to the table. Between two matches, they don't if they have
 * left.
 */
const isRunning = (candidate: SeatCandidate): boolean => {
  const room = roomOf(candidate);
  return room !== null && !playerIsDone(room) && !(gameIsOver(room.phase) && standingIn(room));
};

/**
 * Whether the screen opens this table at once, rather than offer a way back to it: a lobby in which
 * the player waits, or a game that they host.
 */
function opensAtOnce(candidate: SeatCandidate): boolean {
  const { seat, isGuests } = candidate;
  const room = roomOf(candidate);
  if (!room || !seat || isGuests || seat.solo || gameIsOver(room.phase)) return false;
  // A gathering's table can wait days for its evening. Until then, the player must be able to open
  // others.
  if (seat.gathering || room.eveningAt) return false;
  return room.phase === 'lobby' || isHost(room);
}

/**
 * Leaves out this device's seat if the account has another one at the table, or no longer has the
 * one that this device was taking over.
 */
function seatHere(candidate: SeatCandidate): SeatCandidate {
  const { seat, accountSeat } = candidate;
  // With a chair, a latecomer gets its player's id, which this device may not have saved yet.
  const playerId = roomOf(candidate)?.selfId ?? seat?.identity.playerId;
  const isOther = accountSeat && seat && accountSeat.playerId !== playerId;
  const isLost = seat?.recovery && accountSeat === null;
  return isOther || isLost ? { seat: null, accountSeat } : candidate;
}

/**
 * Returns the seat with which the screen of an online table begins. If several candidates fit,
 * the first of them is taken.
 */
export function openingSeat(
  { code, solo, waits }: Opened,
  candidates: SeatCandidate[],
): OpeningSeat {
  if (code) return { at: candidates[0] ? seatHere(candidates[0]) : null, wayBack: null };

  const isAsked = ({ seat }: SeatCandidate) =>
    seat && !seat.code && (waits || !seat.solo === !solo);
  const asked = candidates.find(isAsked) ?? null;
  if (asked && (solo || waits)) return { at: asked, wayBack: null };
  if (solo) {
    const canGoOn = (candidate: SeatCandidate) =>
      (isUnread(candidate) || roomOf(candidate)) &&
      soloKeeps(true, candidate.seat, roomOf(candidate)?.phase);
    return { at: candidates.find(canGoOn) ?? null, wayBack: null };
  }

  const called = candidates.find(opensAtOnce);
  const running = candidates.filter((candidate) => candidate !== called && isRunning(candidate));
  const back = running.find(({ seat }) => !seat?.solo) ?? running[0];
  const wayBack = back?.seat?.code ?? null;
  if (called) return { at: called, wayBack };
  const unread = candidates.find(isUnread);
  if (unread) return { at: unread, wayBack: null };
  // Whether another device may have the seat, even if this one has already asked to take it over.
  const isMoved = ({ seat, room }: SeatCandidate) =>
    seat?.recovery || failedWith(room, 'seat_recovered');
  const moved = candidates.find((candidate) => candidate.accountSeat && isMoved(candidate));
  return { at: asked ?? moved ?? null, wayBack };
}
