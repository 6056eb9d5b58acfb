import type { GatheringEntry } from '@/account/gatherings/records';
import type { Gathering } from '@/contracts/gathering';

type GatheringGroups = Record<'upcoming' | 'past' | 'unavailable' | 'all', GatheringEntry[]>;

const times = ({ startsAt, endsAt }: Gathering) => [Date.parse(startsAt), Date.parse(endsAt)];
const startOf = ({ event }: GatheringEntry) => Date.parse(event!.startsAt);
const byCode = (one: GatheringEntry, other: GatheringEntry) => one.code.localeCompare(other.code);

/** How far ahead somebody looks who is at a gathering. */
const SAME_DAY_MS = 12 * 3_600_000;

/** The list as it is shown: the next gathering first, and the latest of those that are over. */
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

/** Where the user is expected: a lunch that still runs does not hide the dinner of that day. */
export const nextGatherings = (upcoming: readonly GatheringEntry[], now: number) =>
  upcoming.filter((entry, place) => {
    const before = upcoming[place - 1];
    return !before || (startOf(before) <= now && startOf(entry) <= now + SAME_DAY_MS);
  });
