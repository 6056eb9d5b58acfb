import type { Gathering, PatchNuvraInput } from '@/contracts/gathering';
import type { GatheringPlace } from '@/contracts/place';

import { follow } from './follow';
import { fromZone, inZone } from './time';

const NAME_MAX = 60;

/** What the host's form holds; `startsAt` is the gathering's own time of day on the phone's clock. */
export type EditDraft = Pick<Gathering, 'name' | 'startsAt' | 'timezone' | 'city'> & {
  address: string;
  place: GatheringPlace | null;
};

const EDIT_PROBLEMS = ['name', 'date', 'city', 'place'] as const;
type EditProblem = (typeof EDIT_PROBLEMS)[number];

export function editDraft({
  name,
  startsAt,
  timezone,
  city,
  address,
  place,
}: Gathering): EditDraft {
  return {
    name,
    startsAt: fromZone(startsAt, timezone),
    timezone,
    city,
    address: address ?? '',
    place: place ?? null,
  };
}

/** The time zone is that of the city, and the hour is told on its clock. */
const PARTS = [['name'], ['startsAt'], ['city', 'timezone'], ['address', 'place']] as const;

/** The open form once the gathering was changed elsewhere. */
export const followEdit = (draft: EditDraft, before: Gathering, now: Gathering): EditDraft =>
  follow(draft, editDraft(before), editDraft(now), PARTS);

export function editProblems(event: Gathering, draft: EditDraft, now: number): EditProblem[] {
  const { name, city, place } = draft;
  const title = name.trim();
  const online = event.placeKind === 'online';
  // An evening that has begun can still be corrected, as long as its start stays where it is.
  const { startsAt } = editPatch(event, draft);
  const wrong: Record<EditProblem, boolean> = {
    name: title === '' || title.length > NAME_MAX,
    date: startsAt !== undefined && !(Date.parse(startsAt) > now),
    city: city.trim() === '',
    place: !online && place !== null && !isFindable(place),
  };
  return EDIT_PROBLEMS.filter((problem) => wrong[problem]);
}

function isFindable({ address, latitude, longitude }: GatheringPlace): boolean {
  if ((latitude === null) !== (longitude === null)) return false;
  return address.trim() !== '' || latitude !== null;
}

/** Only what the host has changed. */
export function editPatch(event: Gathering, draft: EditDraft): PatchNuvraInput {
  const patch: PatchNuvraInput = {};
  const name = draft.name.trim();
  if (name !== event.name) patch.name = name;

  const before = editDraft(event);
  const moved = draft.timezone !== event.timezone;
  // Compared as it was picked: an hour that the phone's own clock skips does not survive the way
  // there and back, and would move a start that nobody touched.
  if (moved || draft.startsAt !== before.startsAt) {
    const startsAt = inZone(draft.startsAt, draft.timezone);
    if (moved || Date.parse(startsAt) !== Date.parse(event.startsAt)) patch.startsAt = startsAt;
  }
  if (moved) patch.timezone = draft.timezone;

  const city = draft.city.trim();
  if (city !== event.city) patch.city = city;
  return event.placeKind === 'online' ? patch : { ...patch, ...placePatch(event, draft) };
}

/** Whether the gathering is already as the patch would make it. */
export function isPatched(event: Gathering, patch: PatchNuvraInput): boolean {
  const now = event as Record<string, unknown>;
  return Object.entries(patch).every(
    ([part, value]) => JSON.stringify(now[part] ?? '') === JSON.stringify(value ?? ''),
  );
}

function placePatch(event: Gathering, draft: EditDraft): PatchNuvraInput {
  const old = event.place ?? null;
  if (draft.place) {
    return JSON.stringify(draft.place) === JSON.stringify(old) ? {} : { place: draft.place };
  }
  const address = draft.address.trim();
  if (address !== (event.address ?? '')) return { address };
  // A place may have been nothing but its pin.
  return old ? { place: null } : {};
}
