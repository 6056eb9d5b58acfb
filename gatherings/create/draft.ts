import {
  DEFAULT_ROOM_OPENS_MINUTES,
  type PlaceKind,
  ROOM_OPENS_MINUTES,
} from '@/contracts/gathering';
import type { Template } from '@/contracts/locales';
import { type GatheringPlace, gatheringPlace } from '@/contracts/place';
import { deviceZone, fromPicker, fromZone, inZone } from '@/gatherings/rules/time';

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
  /** The chosen time as forms hold it; `inZone` gives the real start. */
  startsAt: string;
  timezone: string;
  city: string;
  address?: string;
  /** Set, even if to an empty text, while the host has chosen an occasion of their own. */
  occasionLabel?: string;
  hostName?: string;
  place?: GatheringPlace | null;
  placeKind?: PlaceKind;
  roomOpensMinutes?: (typeof ROOM_OPENS_MINUTES)[number];
  /**
   * Names the request: the service answers a repeated one with the same gathering, not a second
   * one.
   */
  requestId?: string;
  /**
   * The draft was changed after it was sent, and its earlier version may have become a gathering
   * although no answer came.
   */
  changed?: boolean;
};

export function freshDraft(hostName = '', now = Date.now()): GatheringDraft {
  // The phone's local time written as UTC, so that day and hour can be set in any time zone.
  const start = new Date(inZone(fromPicker(new Date(now).toISOString()), 'UTC'));
  start.setUTCDate(start.getUTCDate() + 1);
  start.setUTCHours(19, 30, 0, 0);
  return {
    name: '',
    template: 'nuvra',
    startsAt: fromZone(start.toISOString(), 'UTC'),
    timezone: deviceZone(),
    city: '',
    address: '',
    hostName: hostName.trim() || undefined,
  };
}

export type DraftProblem = 'occasion' | 'name' | 'date' | 'city' | 'place';

const isBlank = (text = '') => text.trim() === '';

/**
 * Returns what the host must correct before leaving a step; the last step checks everything again.
 */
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
    const isWrong = !!place && !gatheringPlace.safeParse(place).success;
    found.push(placeKind !== 'online' && isWrong && 'place');
  }
  return found.filter((problem) => problem !== false);
}

export const canLeave = (draft: GatheringDraft, step: CreateStep, now: number): boolean =>
  stepProblems(draft, step, now).length === 0;

/**
 * Returns the step at which a kept draft opens: an earlier one if something there is wrong by now,
 * such as a start that has passed.
 */
export function resumeStep(draft: GatheringDraft, step: CreateStep, now: number): CreateStep {
  return ([1, 2] as const).find((one) => one < step && !canLeave(draft, one, now)) ?? step;
}

/**
 * Whether the host has entered anything that is worth keeping. What the app has filled in, such as
 * the host's name, does not count, nor does what says nothing by itself, such as "at home".
 */
export function draftTouched(draft: GatheringDraft, fresh: GatheringDraft): boolean {
  const { hostName, timezone, roomOpensMinutes, requestId, changed, placeKind, ...entered } = draft;
  const filled = (value: unknown) => (typeof value === 'string' ? value.trim() : value) || null;
  const fields = Object.keys(entered) as (keyof typeof entered)[];
  return (
    placeKind === 'online' || fields.some((field) => filled(draft[field]) !== filled(fresh[field]))
  );
}

export const roomOpensOf = ({ roomOpensMinutes }: GatheringDraft) =>
  roomOpensMinutes ?? DEFAULT_ROOM_OPENS_MINUTES;

/**
 * Leaves out what was filled in for another kind of place, such as the address of a gathering that
 * is online now.
 */
export function draftToSend(draft: GatheringDraft): GatheringDraft {
  return draft.placeKind === 'online'
    ? { ...draft, place: undefined, address: undefined, roomOpensMinutes: roomOpensOf(draft) }
    : { ...draft, roomOpensMinutes: undefined };
}
