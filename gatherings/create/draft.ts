import {
  DEFAULT_ROOM_OPENS_MINUTES,
  type PlaceKind,
  ROOM_OPENS_MINUTES,
} from '@/contracts/gathering';
import type { Template } from '@/contracts/locales';
import type { GatheringPlace } from '@/contracts/place';
import { deviceZone, inZone } from '@/gatherings/rules/time';

export const CREATE_STEPS = [1, 2, 3] as const;
export type CreateStep = (typeof CREATE_STEPS)[number];

export const CREATE_OCCASIONS = [
  'nuvra',
  'cards',
  'match',
  'bbq',
  'birthday',
  'eid',
] as const satisfies readonly Template[];
type CreateOccasion = (typeof CREATE_OCCASIONS)[number];

/** A gathering that its host is still preparing; texts are as typed. */
export type GatheringDraft = {
  name: string;
  template: CreateOccasion;
  /** What the phone's own clock shows at the chosen time. */
  startsAt: string;
  timezone: string;
  city: string;
  address?: string;
  /** There, even if empty, while the host has an occasion of their own. */
  occasionLabel?: string;
  hostName?: string;
  place?: GatheringPlace | null;
  placeKind?: PlaceKind;
  roomOpensMinutes?: (typeof ROOM_OPENS_MINUTES)[number];
  /** Names what was sent: sent again as it is, it is still the same gathering. */
  requestId?: string;
  /** It has been changed since it was sent, and that may have arrived though nobody answered. */
  changed?: boolean;
};

export function freshDraft(hostName = '', now = Date.now()): GatheringDraft {
  const start = new Date(now);
  start.setDate(start.getDate() + 1);
  start.setHours(19, 30, 0, 0);
  return {
    name: '',
    template: 'nuvra',
    startsAt: start.toISOString(),
    timezone: deviceZone(),
    city: '',
    address: '',
    hostName: hostName.trim() || undefined,
  };
}

export type DraftProblem = 'occasion' | 'name' | 'date' | 'city' | 'place';

const isBlank = (text = '') => text.trim() === '';

/** What keeps the host on a step; the last one looks at everything again. */
export function stepProblems(draft: GatheringDraft, step: CreateStep, now: number): DraftProblem[] {
  const { occasionLabel, name, startsAt, timezone, city, placeKind, place } = draft;
  const found: (DraftProblem | false)[] = [];
  if (step !== 2) {
    found.push(occasionLabel !== undefined && isBlank(occasionLabel) && 'occasion');
    found.push(isBlank(name) && 'name');
  }
  if (step !== 1) {
    found.push(!(Date.parse(inZone(startsAt, timezone)) > now) && 'date');
    found.push(isBlank(city) && 'city');
    found.push(placeKind !== 'online' && !!place && !canBeFound(place) && 'place');
  }
  return found.filter((problem) => problem !== false);
}

function canBeFound({ address, latitude, longitude }: GatheringPlace): boolean {
  if ((latitude === null) !== (longitude === null)) return false;
  return latitude !== null || !isBlank(address);
}

export const canLeave = (draft: GatheringDraft, step: CreateStep, now: number): boolean =>
  stepProblems(draft, step, now).length === 0;

/** Time may have passed since: a draft opens where something is to be mended. */
export function resumeStep(draft: GatheringDraft, step: CreateStep, now: number): CreateStep {
  return ([1, 2] as const).find((one) => one < step && !canLeave(draft, one, now)) ?? step;
}

/** Whether the host has put anything into it that would be missed. */
export function draftTouched(draft: GatheringDraft, fresh: GatheringDraft): boolean {
  const { name, city, occasionLabel, address, place, placeKind, template, startsAt } = draft;
  return (
    ![name, city, occasionLabel, address].every(isBlank) ||
    !!place ||
    placeKind === 'online' ||
    template !== fresh.template ||
    startsAt !== fresh.startsAt
  );
}

export const roomOpensOf = ({ roomOpensMinutes }: GatheringDraft) =>
  roomOpensMinutes ?? DEFAULT_ROOM_OPENS_MINUTES;

/** Leaves out what belongs to the kind of place that was not chosen in the end. */
export function draftToSend(draft: GatheringDraft): GatheringDraft {
  return draft.placeKind === 'online'
    ? { ...draft, place: undefined, address: undefined, roomOpensMinutes: roomOpensOf(draft) }
    : { ...draft, roomOpensMinutes: undefined };
}
