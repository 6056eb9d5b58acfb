import type { Gathering, PatchGatheringInput } from '@/contracts/gathering';
import { type GatheringPlace, gatheringPlace } from '@/contracts/place';

import { mergeForm } from './merge-form';
import { fromZone, inZone } from './time';

const NAME_MAX = 60;

/**
 * What the host's form holds. `startsAt` is the gathering's local time as forms hold it
 * (`fromZone`).
 */
export type EditDraft = Required<Pick<Gathering, 'name' | 'startsAt' | 'timezone' | 'city'>> & {
  /** The name under which the host invites. */
  hostName: string;
  address: string;
  place: GatheringPlace | null;
};

const hostNameOf = ({ guests }: Gathering): string =>
  guests.find(({ isHost }) => isHost)?.name ?? '';

const EDIT_PROBLEMS = ['name', 'date', 'city', 'place'] as const;
type EditProblem = (typeof EDIT_PROBLEMS)[number];

export function editDraft(event: Gathering): EditDraft {
  const { name, startsAt, timezone, city, address, place } = event;
  return {
    name,
    hostName: hostNameOf(event),
    startsAt: fromZone(startsAt, timezone),
    timezone,
    city,
    address: address ?? '',
    place: place ?? null,
  };
}

/** The fields that are changed together. */
const FIELD_GROUPS = [
  ['city', 'timezone'],
  ['address', 'place'],
] as const;

/** Returns the open form with what was changed elsewhere, except where the host has edited it. */
export const followEdit = (draft: EditDraft, before: Gathering, now: Gathering): EditDraft =>
  mergeForm(draft, editDraft(before), editDraft(now), FIELD_GROUPS);

export function editProblems(event: Gathering, draft: EditDraft, now: number): EditProblem[] {
  const { name, city, place } = draft;
  const title = name.trim();
  const online = event.placeKind === 'online';
  // Only a changed start must lie in the future, so that an evening that has begun can still be
  // corrected.
  const { startsAt } = editPatch(event, draft);
  const wrong: Record<EditProblem, boolean> = {
    name: title === '' || title.length > NAME_MAX,
    date: startsAt !== undefined && !(Date.parse(startsAt) > now),
    city: city.trim() === '',
    place: !online && place !== null && !gatheringPlace.safeParse(place).success,
  };
  return EDIT_PROBLEMS.filter((problem) => wrong[problem]);
}

/** Returns the patch that saves what the host has changed. */
export function editPatch(event: Gathering, draft: EditDraft): PatchGatheringInput {
  const patch: PatchGatheringInput = {};
  const before = editDraft(event);
  const { startsAt, timezone, address, place, hostName, ...texts } = draft;
  for (const part of Object.keys(texts) as (keyof typeof texts)[]) {
    const text = texts[part].trim();
    if (text !== before[part]) patch[part] = text;
  }
  // Guests must be able to read who invites them, so an empty name changes nothing.
  const host = hostName.trim();
  if (host !== '' && host !== before.hostName) patch.hostName = host;

  const moved = timezone !== event.timezone;
  if (moved) patch.timezone = timezone;
  // Compares the start as the date picker holds it. Converting it back first could change a start
  // that the host has not touched, if the phone's clock skips that hour in spring.
  if (moved || startsAt !== before.startsAt) {
    const start = inZone(startsAt, timezone);
    if (moved || Date.parse(start) !== Date.parse(event.startsAt)) patch.startsAt = start;
  }
  return event.placeKind === 'online' ? patch : { ...patch, ...placePatch(event, draft) };
}

/** Whether the gathering is already as the patch would make it. */
export function isPatched(event: Gathering, patch: PatchGatheringInput): boolean {
  const now: Record<string, unknown> = { ...event, hostName: hostNameOf(event) };
  return Object.entries(patch).every(
    ([part, value]) => JSON.stringify(now[part] ?? '') === JSON.stringify(value ?? ''),
  );
}

function placePatch(event: Gathering, draft: EditDraft): PatchGatheringInput {
  const old = event.place ?? null;
  if (draft.place) {
    return JSON.stringify(draft.place) === JSON.stringify(old) ? {} : { place: draft.place };
  }
  const address = draft.address.trim();
  if (address !== (event.address ?? '')) return { address };
  // The address is the same, but a place without an address may have been removed.
  return old ? { place: null } : {};
}
