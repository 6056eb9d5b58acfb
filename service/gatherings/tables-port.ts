import type { NuvraGame } from '@/contracts/gathering-tables';
import type { NightRow } from '@/contracts/night';
import type { CreateRoomInput } from '@/contracts/table/create';
import type { RoomIdentity } from '@/contracts/table/identity';
import type { RoomView } from '@/contracts/table/view';

import type { StoredGuest } from './guests';

/** When an evening begins, and when it is planned to end. */
export type Hours = { begins: number; ends: number };

/** What gatherings need of the online tables that are opened for them. */
export type GatheringTables = {
  /** The gathering's tables as this guest sees them. `guestId` is null for visitors who have not replied. */
  of: (code: string, guestId: string | null, guests: readonly StoredGuest[]) => NuvraGame[];
  finished: (code: string, guests: readonly StoredGuest[]) => NightRow[];
  /** Gives away the chairs that were kept for a guest and, if they get up, those where they sit. */
  release: (code: string, guestId: string, getsUp: boolean) => void;
  /** The evening has begun or was moved, and its tables go along. */
  reschedule: (code: string, hours: Hours) => void;
  /** The gathering is gone, and its tables are like any others. */
  detach: (code: string) => void;
  /** Opens a table for the host and keeps its chairs for the guests who come. */
  open: (
    code: string,
    input: CreateRoomInput,
    evening: {
      host: StoredGuest;
      /** The phone's name, as in `sit`; older apps don't tell it. */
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

/** How a phone proves its seat from now on; the name and the face are the guest's. */
export type Seat = Pick<RoomIdentity, 'playerId' | 'token'>;
