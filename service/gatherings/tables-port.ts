import type { GatheringTable } from '@/contracts/gathering-tables';
import type { NightRow } from '@/contracts/night';
import type { CreateRoomInput } from '@/contracts/table/create';
import type { RoomGame } from '@/contracts/table/games';
import type { RoomIdentity } from '@/contracts/table/identity';
import type { RoomView } from '@/contracts/table/view';

import type { StoredGuest } from './guests';

/** When an evening begins, and when it is planned to end. */
export type Hours = { begins: number; ends: number };

/** What gatherings need of the online tables that are opened for them. */
export type TablesPort = {
  /**
   * Returns the gathering's tables as this guest sees them on this phone. `guestId` is null for
   * visitors who have not replied, and `expected` are those for whom chairs are reserved.
   */
  listFor: (
    code: string,
    guestId: string | null,
    device: string | null,
    expected: readonly StoredGuest[],
  ) => GatheringTable[];
  /** Returns the players whose phones show one of the gathering's tables. */
  visitors: (code: string) => TableVisitor[];
  /** Returns the results of the gathering's tables. The guests bear the names that they play under. */
  resultsOf: (code: string, guests: readonly StoredGuest[]) => NightRow[];
  /**
   * Frees the chairs that are reserved for a guest who may not come. With `getsUp`, the guest also
   * loses the chairs that they have taken, except as the table's host. Games that have begun don't
   * change.
   */
  releaseChairs: (code: string, guestId: string, getsUp: boolean) => void;
  /** Gives the seats and reserved chairs of one guest to another, because both are one person. */
  replaceGuest: (code: string, guestId: string, by: string) => void;
  /** Moves the gathering's tables to its new hours. */
  reschedule: (code: string, hours: Hours) => void;
  /**
   * Called before a gathering is deleted. Its open tables last for at least another day, but no
   * longer reserve chairs for guests.
   */
  detach: (code: string) => void;
  /** Opens a table for the host. A card table reserves chairs for guests who are coming. */
  open: (
    code: string,
    input: CreateRoomInput,
    evening: {
      host: StoredGuest;
      /** The id of the host's phone; null for older apps, which do not send it. */
      device: string | null;
      guests: readonly StoredGuest[];
      hours: Hours;
    },
  ) => RoomView;
  sit: (
    code: string,
    table: string,
    seat: Seat,
    guest: StoredGuest,
    device: string | null,
  ) => RoomView;
};

/**
 * `guest` and `device` are those of the player's key; `at` is when their phone last asked.
 * Latecomers who wait for a chair have no `name`.
 */
export type TableVisitor = {
  guest?: string;
  name?: string;
  device?: string;
  game: RoomGame;
  at: number;
};

/**
 * The id and the secret by which a phone proves its seat from now on. The player's name and avatar
 * are those of the guest.
 */
export type Seat = Pick<RoomIdentity, 'playerId' | 'token'>;
