import { z } from 'zod';

import { isValidTimeZone } from './clocks';
import { avatarId, instant, trimmedText, uuid } from './fields';
import { guestPublic } from './guest';
import { LOCALES, TEMPLATES } from './locales';
import { gatheringPlace } from './place';

export const PLACE_KINDS = ['home', 'venue', 'online'] as const;
export type PlaceKind = (typeof PLACE_KINDS)[number];

/**
 * How long an evening lasts. This is enough from iftar to suhoor, and evenings at the same hour of
 * two days in a row do not overlap.
 */
export const EVENING_MS = 12 * 3_600_000;

/** How many minutes before the start the online room of a gathering can open. */
export const ROOM_OPENS_MINUTES = [15, 30, 60] as const;
export const DEFAULT_ROOM_OPENS_MINUTES = 30;
export const roomOpensMinutes = z.literal(ROOM_OPENS_MINUTES);

const timeZone = z.string().min(1).max(64).refine(isValidTimeZone, 'unknown time zone');

/** What the host decides about a gathering. */
const plan = z.object({
  name: trimmedText(1, 60),
  /** The host's own name for the occasion. */
  occasionLabel: trimmedText(0, 40).optional(),
  hostName: trimmedText(1, 40).optional(),
  hostAvatarId: avatarId.optional(),
  template: z.enum(TEMPLATES),
  startsAt: instant,
  timezone: timeZone,
  city: trimmedText(1, 60),
  address: trimmedText(0, 120)
    .transform((address) => address || undefined)
    .optional(),
  place: gatheringPlace.nullish(),
  locale: z.enum(LOCALES),
  placeKind: z.enum(PLACE_KINDS).optional(),
  roomOpensMinutes: roomOpensMinutes.optional(),
});

export const createNuvraInput = plan.extend({
  timezone: timeZone.default('Europe/Amsterdam'),
  /** The same in a repeated request, so that only one gathering is created. */
  requestId: uuid.optional(),
});
export type CreateGatheringInput = z.infer<typeof createNuvraInput>;

export const patchNuvraInput = plan.partial().extend({
  closed: z.boolean().optional(),
  rsvpClosed: z.boolean().optional(),
});
export type PatchGatheringInput = z.infer<typeof patchNuvraInput>;

/** What the host decides is sent to phones as well; their own name and face are those of a guest. */
type Decided = Exclude<keyof PatchGatheringInput, 'hostName' | 'hostAvatarId'>;

/** A gathering, with only what the asking device or account may see. */
export const nuvraPublic = z.object({
  code: z.string().length(8),
  occasionLabel: z.string().nullish(),
  isHost: z.boolean().optional(),
  name: z.string(),
  template: z.enum(TEMPLATES),
  startsAt: z.string(),
  endsAt: z.string(),
  timezone: z.string(),
  city: z.string(),
  address: z.string().nullable(),
  place: gatheringPlace.nullish(),
  locale: z.enum(LOCALES),
  closed: z.boolean(),
  rsvpClosed: z.boolean().optional(),
  guests: z.array(guestPublic),
  counts: z.object({ coming: z.int(), adults: z.int(), kids: z.int() }),
  myGuestId: uuid.nullable(),
  /** The guest whose reply the signed-in user may take over as their own. */
  claimableGuestId: uuid.nullish(),
  placeKind: z.enum(PLACE_KINDS).nullish(),
  roomOpensMinutes: z.int().nullish(),
  startedAt: z.string().nullish(),
} satisfies Record<Decided, z.ZodType> & Record<string, z.ZodType>);
export type Gathering = z.infer<typeof nuvraPublic>;

/** Returns when an evening begins: as planned, or earlier if the host has started it before that. */
export const actualStartOf = ({ startsAt, startedAt }: Pick<Gathering, 'startsAt' | 'startedAt'>) =>
  Math.min(Date.parse(startsAt), Date.parse(startedAt ?? startsAt));

/** What a guest still reads of a gathering that its host has deleted. */
export const deletedNuvra = nuvraPublic.pick({
  name: true,
  startsAt: true,
  endsAt: true,
  timezone: true,
  city: true,
  placeKind: true,
});
export type DeletedGathering = z.infer<typeof deletedNuvra>;

const wholeReading = nuvraPublic.extend({ version: z.string().optional() });

/**
 * The service sends only the code and the version if the phone already has that version of the
 * gathering.
 */
export const gatheringReading = z.union([
  wholeReading,
  z.object({ code: z.string(), version: z.string() }),
]);

/**
 * The answer to a change of the gathering also holds the gathering itself, so that the phone need
 * not ask for it. Older services leave it out.
 */
export const changedGathering = z.object({ gathering: wholeReading });
