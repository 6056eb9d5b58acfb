import type { GatheringEntry } from '@/account/gatherings/records';
import type { Gathering } from '@/contracts/gathering';

import { replyIn } from './reply-form';

type GatheringGroups = Record<'upcoming' | 'past' | 'unavailable' | 'all', GatheringEntry[]>;

const times = ({ startsAt, endsAt }: Gathering) => [Date.parse(startsAt), Date.parse(endsAt)];
const startOf = ({ event }: GatheringEntry) => Date.parse(event!.startsAt);
const byCode = (one: GatheringEntry, other: GatheringEntry) => one.code.localeCompare(other.code);

/** While a gathering is going on, the next one is shown as well if it starts within this time. */
const SAME_DAY_MS = 12 * 3_600_000;

/** Groups the list: upcoming gatherings the soonest first, past ones the latest first. */
export function gatheringGroups(entries: readonly GatheringEntry[], now: number): GatheringGroups {
  const groups: GatheringGroups = { upcoming: [], past: [], unavailable: [], all: [] };
  for (const entry of entries) {
    const [start = NaN, end = NaN] = entry.event ? times(entry.event) : [];
    const readable = !Number.isNaN(start) && !Number.isNaN(end);
    groups[!readable ? 'unavailable' : end <= now ? 'past' : 'upcoming'].push(entry);
  }
  groups.upcoming.sort((one, other) => startOf(one) - startOf(other) || byCode(one, other));
  groups.past.sort((one, other) => startOf(other) - startOf(one) || byCode(one, other));
  groups.all = [...groups.upcoming, ...groups.past, ...groups.unavailable];
  return groups;
}

const isDeclined = ({ event }: GatheringEntry) => replyIn(event!)?.status === 'no';

/**
 * Returns the gatherings for the home page, usually only the first. The second is added if the user
 * has declined the first, or if the first is going on and the second begins soon.
 */
export function nextGatherings(upcoming: readonly GatheringEntry[], now: number): GatheringEntry[] {
  const wanted = upcoming.filter((entry, place) => place === 0 || !isDeclined(entry));
  return wanted.filter((entry, place) => {
    const before = wanted[place - 1];
    if (!before || isDeclined(before)) return true;
    return startOf(before) <= now && startOf(entry) <= now + SAME_DAY_MS;
  });
}
