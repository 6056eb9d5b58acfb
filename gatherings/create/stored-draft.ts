import { z } from 'zod';

import { uuid } from '@/contracts/fields';
import { PLACE_KINDS, roomOpensMinutes } from '@/contracts/gathering';
import { latitude, longitude } from '@/contracts/place';
import { fromPicker, fromZone, inZone } from '@/gatherings/rules/time';

import {
  CREATE_OCCASIONS,
  CREATE_STEPS,
  type CreateStep,
  type GatheringDraft,
  resumeStep,
} from './draft';

const DRAFT_TTL_MS = 14 * 24 * 3_600_000;
/**
 * How long a stored draft may still change the gathering that an earlier try created. After that,
 * the host may have found the gathering and edited it there.
 */
const RESEND_MS = 3_600_000;

const text = (most: number) => z.string().max(most);

/** A place that is only half filled in is kept as well, so that the host can go on with it. */
const place = z.object({
  label: text(60),
  address: text(120),
  latitude: latitude.nullable(),
  longitude: longitude.nullable(),
  instructions: text(200),
});

const storedDraft = z.object({
  v: z.literal(1),
  step: z.literal(CREATE_STEPS),
  savedAt: z.number(),
  draft: z.object({
    name: text(60),
    template: z.enum(CREATE_OCCASIONS),
    // Stored without a zone and read as this phone's local time; the first drafts were stored with
    // one.
    startsAt: text(40)
      .refine((time) => !Number.isNaN(Date.parse(time)))
      .transform((time) => (time.endsWith('Z') ? fromPicker(time) : fromZone(`${time}Z`, 'UTC'))),
    timezone: text(64).min(1),
    city: text(60),
    address: text(120).default(''),
    occasionLabel: text(40).optional(),
    hostName: text(40).optional(),
    place: place.nullish(),
    placeKind: z.enum(PLACE_KINDS).optional().catch(undefined),
    roomOpensMinutes: roomOpensMinutes.optional().catch(undefined),
    requestId: uuid.optional().catch(undefined),
    changed: z.boolean().optional().catch(undefined),
  } satisfies Record<keyof GatheringDraft, z.ZodType>),
});

export function encodeDraft(draft: GatheringDraft, step: CreateStep, savedAt: number): string {
  const { address = '', place } = draft;
  // Stored without a zone: half past seven stays half past seven if the phone travels meanwhile.
  const startsAt = inZone(draft.startsAt, 'UTC').replace(/Z$/, '');
  const kept = { ...draft, startsAt, address, place: place ?? undefined };
  return JSON.stringify({ v: 1, step, savedAt, draft: kept });
}

/** Reads a kept draft; null if there is none, or if it is damaged or too old. */
export function decodeDraft(
  stored: string | null,
  now: number,
): { draft: GatheringDraft; step: CreateStep } | null {
  if (!stored) return null;
  const { data } = storedDraft.safeParse(parsed(stored));
  if (!data || now - data.savedAt > DRAFT_TTL_MS) return null;
  const { draft, step } = data;
  if (draft.changed && now - data.savedAt > RESEND_MS) {
    draft.requestId = undefined;
    draft.changed = undefined;
  }
  return { draft, step: resumeStep(draft, step, now) };
}

function parsed(stored: string): unknown {
  try {
    return JSON.parse(stored);
  } catch {
    return null;
  }
}

/**
 * Returns the key of the account's own draft. Its form must stay, or drafts that older versions have
 * stored would be lost.
 */
export function draftKey(accountEmail = ''): string {
  const codes = Array.from(accountEmail.trim().toLowerCase(), (character) =>
    character.codePointAt(0)!.toString(16),
  );
  return `create-draft.v1.${codes.join('_') || 'device'}`;
}
