import { z } from 'zod';

import { areFieldsValid, avatarId, trimmedText, uuid } from './fields';
import { type AsPlayer, asPlayers } from './names';

export const GUEST_COLORS = ['fire', 'mint', 'blue', 'amber', 'violet', 'pink'] as const;
export type GuestColor = (typeof GUEST_COLORS)[number];

export const GUEST_STATUSES = ['coming', 'maybe', 'no'] as const;
export type GuestStatus = (typeof GUEST_STATUSES)[number];

/** How many guests a gathering can have, which is enough for a big wedding. */
export const MOST_GUESTS = 1000;

const partySize = z.int().min(0).max(30);

/** A guest's answer to an invitation. */
export const rsvpInput = z
  .object({
    name: trimmedText(1, 40),
    status: z.enum(GUEST_STATUSES),
    adults: partySize.default(1),
    kids: partySize.default(0),
    avatarId,
    color: z.enum(GUEST_COLORS),
  })
  .refine(({ status, adults, kids }) => status !== 'coming' || adults + kids > 0, {
    message: 'coming_party_size',
    path: ['adults'],
    when: areFieldsValid,
  });
export type RsvpInput = z.infer<typeof rsvpInput>;

/** A guest, as everyone at the gathering sees them. The host is listed as a guest, too. */
export const guestPublic = z.object({
  id: uuid,
  name: z.string(),
  status: z.enum(GUEST_STATUSES),
  adults: z.int(),
  kids: z.int(),
  avatarId: z.int(),
  color: z.enum(GUEST_COLORS),
  isHost: z.boolean(),
});
export type Guest = z.infer<typeof guestPublic>;

/** Whether this is the host, or a guest who has said that they come. */
export const takesPart = ({ isHost, status }: Pick<Guest, 'isHost' | 'status'>): boolean =>
  isHost || status === 'coming';

/** Returns the host and those who come, under the names that they play by. */
export const playersAmong = <Someone extends Guest>(
  guests: readonly Someone[],
): AsPlayer<Someone>[] => asPlayers(guests).filter(takesPart);
