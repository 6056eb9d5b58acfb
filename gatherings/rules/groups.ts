import type { GatheringEntry } from '@/account/gatherings/records';
import type { Gathering } from '@/contracts/gathering';

import { ownReplyIn } from './reply-form';
import { nuvraOver } from './stage';
import { isEveningToday } from './time';

type GatheringGroups = Record<'upcoming' | 'past' | 'unavailable' | 'all', GatheringEntry[]>;

const times = ({ startsAt, endsAt }: Gathering) => [Date.parse(startsAt), Date.parse(endsAt)];
const startOf = ({ event }: GatheringEntry) => Date.parse(event!.startsAt);
const byCode = (one: GatheringEntry, other: GatheringEntry) => one.code.localeCompare(other.code);

/** While a gathering is going on, the next one is shown as well if it starts within this time. */
const SAME_DAY_MS = 12 * 3_600_000;

const isDeclined = ({ event }: GatheringEntry) => ownReplyIn(event!)?.status === 'no';

/** Whether the gathering is today, and the user may still go there. */
export const isForToday = (entry: GatheringEntry, now: number): boolean =>
  entry.event !== null &&
  isEveningToday(entry.event.startsAt, now) &&
  !nuvraOver(entry.event, now) &&
  !isDeclined(entry);

/** Whether a gathering's time has come, or its host has begun it earlier. */
const hasBegun = (entry: GatheringEntry, now: number) =>
  Boolean(entry.event!.startedAt) || startOf(entry) <= now;

const AHEAD = 3;

/**
 * Returns the place of an upcoming gathering in the list: first those that are going on, beginning
 * with those where the user probably is.
 */
function placeOf(entry: GatheringEntry, now: number): number {
  if (!hasBegun(entry, now)) return AHEAD;
  if (entry.event!.closed || isDeclined(entry)) return 2;
  return entry.isHost || ownReplyIn(entry.event!)?.status === 'coming' ? 0 : 1;
}

/**
 * Groups the list: upcoming gatherings the soonest first, past ones the latest first. Of those that
 * are going on, the latest comes first, too: after the afternoon's visit, the user is at the next.
 */
export function gatheringGroups(entries: readonly GatheringEntry[], now: number): GatheringGroups {
  const groups: GatheringGroups = { upcoming: [], past: [], unavailable: [], all: [] };
  for (const entry of entries) {
    const [start = NaN, end = NaN] = entry.event ? times(entry.event) : [];
    const readable = !Number.isNaN(start) && !Number.isNaN(end);
    groups[!readable ? 'unavailable' : end <= now ? 'past' : 'upcoming'].push(entry);
  }
  const latest = (one: GatheringEntry, other: GatheringEntry) => startOf(other) - startOf(one);
  groups.upcoming.sort((one, other) => {
    const place = placeOf(one, now);
    const byStart = place === AHEAD ? latest(other, one) : latest(one, other);
    return place - placeOf(other, now) || byStart || byCode(one, other);
  });
  groups.past.sort((one, other) => latest(one, other) || byCode(one, other));
  groups.all = [...groups.upcoming, ...groups.past, ...groups.unavailable];
  return groups;
}

/**
 * Returns the gatherings for the home page, usually only the first. The second is added if the user
 * has declined the first, or if the first is going on and the second begins soon.
 */
export function nextGatherings(upcoming: readonly GatheringEntry[], now: number): GatheringEntry[] {
  const wanted = upcoming.filter((entry, place) => place === 0 || !isDeclined(entry));
  return wanted.filter((entry, place) => {
    const before = wanted[place - 1];
    if (!before || isDeclined(before)) return true;
    return hasBegun(before, now) && startOf(entry) <= now + SAME_DAY_MS;
  });
}
