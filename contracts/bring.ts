import { z } from 'zod';

import { avatarId, trimmedText, uuid } from './fields';
import { GUEST_COLORS, GUEST_STATUSES, type GuestStatus } from './guest';

export const BRING_ICONS = ['bread', 'cake', 'coffee', 'juice', 'nuts', 'tabbouleh'] as const;
export type BringIcon = (typeof BRING_ICONS)[number];

export const BRING_APPEARANCES = [
  ...BRING_ICONS,
  'pizza',
  'water',
  'tea',
  'fruit',
  'rice',
  'meat',
  'chicken',
  'fish',
  'ice',
  'salad',
  'snacks',
  'sweets',
  'plates',
  'cups',
  'tissues',
  'charcoal',
  'flowers',
  'gift',
  'other',
] as const;
export type BringAppearance = (typeof BRING_APPEARANCES)[number];

/** "single": only one guest brings the thing; "open": any number of guests can. */
const mode = z.enum(['single', 'open']);

/** A photo, sent as a data URL inside the request. */
export const bringPhoto = z
  .string()
  .max(120_000)
  .regex(/^data:image\/(?:webp|png|jpeg);base64,[A-Za-z0-9+/]+=*$/);

export const createBringInput = z.object({
  /** Chosen by the phone, so that a repeated request does not add the thing twice. */
  id: uuid.toLowerCase().optional(),
  label: trimmedText(1, 80),
  appearance: z.enum(BRING_APPEARANCES).optional(),
  photoData: bringPhoto.nullish(),
  mode,
  icon: z.enum(BRING_ICONS),
});
export type CreateBringInput = z.infer<typeof createBringInput>;

const PHOTO_PATH =
  /^\/api\/nuvra\/[A-Z2-9]{8}\/bring\/[0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12}\/photo$/;

export const bringItem = z.object({
  id: uuid,
  appearance: z.enum(BRING_APPEARANCES).nullish(),
  photoUrl: z.string().regex(PHOTO_PATH).nullable(),
  label: z.string(),
  mode,
  icon: z.enum(BRING_ICONS),
  addedByGuestId: uuid.nullable(),
  /** Whether the guest who asks for the list brings this thing. */
  mine: z.boolean(),
  claimants: z.array(
    z.object({
      id: uuid,
      name: z.string(),
      avatarId,
      color: z.enum(GUEST_COLORS),
      /** The guest's answer to the invitation; missing from older services. */
      status: z.enum(GUEST_STATUSES).optional(),
    }),
  ),
});
export type BringItem = z.infer<typeof bringItem>;

/**
 * Whether a guest who brings a thing is sure to come. If not, others may promise it, too: the
 * promise stays, because the guest may come after all.
 */
export const isSureToBring = ({ status }: { status?: GuestStatus }): boolean => status !== 'maybe';

export const bringList = z.object({
  items: z.array(bringItem),
  canAdd: z.boolean(),
  canClaim: z.boolean(),
  isHost: z.boolean(),
  closed: z.boolean(),
});
export type BringList = z.infer<typeof bringList>;

/**
 * The answer to a change of the list holds the new list, so that the phone need not ask for it.
 * Older services leave it out.
 */
export const changedBringList = z.object({ list: bringList });
