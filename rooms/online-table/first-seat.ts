import { failedWith } from '@/contracts/refusals';
import type { RoomView } from '@/contracts/table/view';
import { standingIn } from '@/rooms/lobby/late';
import { isRefusal } from '@/rooms/requests/room-error';
import type { AccountSeat } from '@/rooms/seat/account-seat';
import type { RoomSession } from '@/rooms/seat/room-session';

import { gameIsOver, playerIsDone } from './endings';
import { soloKeeps } from './solo';

/** What is known of one table where the player may have a seat. */
export type Place = {
  /** Kept on this device. It has no code while the request for a new table is unanswered. */
  seat: RoomSession | null;
  /** From before the sign-in: the account may be somebody else's. */
  isGuests?: boolean;
  /** The account's, whichever device took it. */
  accountSeat?: AccountSeat | null;
  /** As the seat sees it now, or why it could not be read. */
  table?: RoomView | Error;
};

type Opened = {
  /** The table that the screen is about; none where it was opened for a game. */
  code?: string;
  /** Against the computer only. */
  solo: boolean;
  /** The player has just asked for a new table. */
  waits: boolean;
};

export type FirstSeat = {
  /** The screen begins here. */
  at: Place | null;
  /** The table to which the form leads back, now or once the first one is over. */
  wayBack: string | null;
};

const viewOf = ({ table }: Place): RoomView | null =>
  table instanceof Error ? null : (table ?? null);

/** Without a line nobody knows, and the player may well sit there. */
const isUnread = ({ table }: Place): boolean =>
  table instanceof Error && (!isRefusal(table) || failedWith(table, 'rate_limited'));

/** Between two matches friends wait for each other, unless one has left. */
const isRunning = (place: Place): boolean => {
  const view = viewOf(place);
  return view !== null && !playerIsDone(view) && !(gameIsOver(view.phase) && standingIn(view));
};

/** Whoever gathers friends there, or plays host to them, wants no other table. */
function expectsPlayer(place: Place): boolean {
  const { seat, isGuests } = place;
  const view = viewOf(place);
  if (!view || !seat || isGuests || seat.solo || gameIsOver(view.phase)) return false;
  // One that waits for its evening must not stand in the way of today's.
  if (seat.gathering || view.eveningAt) return false;
  return view.phase === 'lobby' || view.hostId === view.selfId;
}

/** At a table of its own, the screen shows the seat there, or offers the account's. */
function seatHere(place: Place): Place {
  const { seat, accountSeat } = place;
  const isOther = accountSeat && seat && accountSeat.playerId !== seat.identity.playerId;
  // Nothing is left to take over where the account has given up its seat.
  const isLost = seat?.recovery && accountSeat === null;
  return isOther || isLost ? { seat: null, accountSeat } : place;
}

/** With which seat the screen of an online table begins. `places` has the one used last first. */
export function firstSeat({ code, solo, waits }: Opened, places: Place[]): FirstSeat {
  if (code) return { at: places[0] ? seatHere(places[0]) : null, wayBack: null };

  const isAsked = ({ seat }: Place) => seat && !seat.code && (waits || !seat.solo === !solo);
  const asked = places.find(isAsked) ?? null;
  if (asked && (solo || waits)) return { at: asked, wayBack: null };
  if (solo) {
    const isKept = (place: Place) =>
      (isUnread(place) || viewOf(place)) && soloKeeps(true, place.seat, viewOf(place)?.phase);
    return { at: places.find(isKept) ?? null, wayBack: null };
  }

  const called = places.find(expectsPlayer);
  const running = places.filter((place) => place !== called && isRunning(place));
  const back = running.find(({ seat }) => !seat?.solo) ?? running[0];
  const wayBack = back?.seat?.code ?? null;
  if (called) return { at: called, wayBack };
  const unread = places.find(isUnread);
  if (unread) return { at: unread, wayBack: null };
  // One that is being taken back is still the other device's, for all that is known here.
  const isMoved = ({ seat, table }: Place) => seat?.recovery || failedWith(table, 'seat_recovered');
  const moved = places.find((place) => place.accountSeat && isMoved(place));
  return { at: asked ?? moved ?? null, wayBack };
}
