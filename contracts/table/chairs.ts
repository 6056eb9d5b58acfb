import { z } from 'zod';

import { avatarId, uuid } from '@/contracts/fields';

import { seat } from './seat';

/** A chair reserved for a guest of the gathering. */
export const roomReservedChair = z.object({ seat, guestId: uuid, name: z.string(), avatarId });
export type ReservedChair = z.infer<typeof roomReservedChair>;

export const roomSeating = z.object({
  /** Who sits on each of the four chairs; null for an empty one. */
  seats: z.array(uuid.nullable()).length(4),
  /** Who deals first or holds the first kingdom; null unless the host has chosen a player. */
  first: uuid.nullable(),
  reserved: z.array(roomReservedChair).max(3).optional(),
});

/** A chair that a player who comes after the start may take over from the computer. */
export const roomTakeableChair = z.object({ seat, name: z.string(), avatarId });
export type TakeableChair = z.infer<typeof roomTakeableChair>;

export const roomTableSeats = z.object({
  /** Players who have left, so that the computer plays for them. */
  standIns: z.array(uuid).max(4),
  /**
   * Players who had already left when the last card was played, so that they have not won. Missing
   * until then.
   */
  leftEarly: z.array(uuid).max(4).optional(),
  /** Requests for a chair from players who came after the start. */
  requests: z
    .array(
      roomTakeableChair.extend({
        /** The player's id, which only the host is sent, in order to answer the request. */
        id: uuid.optional(),
        status: z.enum(['pending', 'approved']),
      }),
    )
    .max(4),
  /** The request of the player who is shown this view. */
  request: z.object({ seat, status: z.enum(['pending', 'approved', 'declined']) }).optional(),
});
export type TableSeats = z.infer<typeof roomTableSeats>;
