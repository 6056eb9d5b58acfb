import { z } from 'zod';

import { avatarId, uuid } from '@/contracts/fields';

import { seat } from './seat';

/** A chair kept free for a guest of the gathering. */
export const roomReservedChair = z.object({ seat, guestId: uuid, name: z.string(), avatarId });
export type ReservedChair = z.infer<typeof roomReservedChair>;

export const roomSeating = z.object({
  /** Who sits on each of the four chairs. */
  seats: z.array(uuid.nullable()).length(4),
  /** Who deals first or holds the first kingdom, when the host has chosen somebody. */
  first: uuid.nullable(),
  reserved: z.array(roomReservedChair).max(3).optional(),
});
export type Seating = z.infer<typeof roomSeating>;

/** A chair that somebody who comes late may take over from the computer. */
export const roomTakeableChair = z.object({ seat, name: z.string(), avatarId });
export type TakeableChair = z.infer<typeof roomTakeableChair>;

export const roomTableSeats = z.object({
  /** Players for whom the computer plays until they come back. */
  standIns: z.array(uuid).max(4),
  /** Those who came late and ask for a chair. */
  requests: z
    .array(
      roomTakeableChair.extend({
        /** Only the host learns it, to answer. */
        id: uuid.optional(),
        status: z.enum(['pending', 'approved']),
      }),
    )
    .max(4),
  /** This seat's own request. */
  request: z.object({ seat, status: z.enum(['pending', 'approved', 'declined']) }).optional(),
});
export type TableSeats = z.infer<typeof roomTableSeats>;
