import type { GatheringEntry } from '@/account/gatherings/records';
import { actualStartOf, type Gathering } from '@/contracts/gathering';
import { gatheringsToAttend } from '@/gatherings/games/live-games';

/** Guests of two visits on one day have gone on to the second when it has lasted this long. */
const ARRIVAL_MS = 3_600_000;

type Search = {
  /** The code of the gathering from whose page the user comes, or null. */
  page: string | null;
  /** Whether the user can be at this gathering; without it, they can be at each one. */
  fits?: (event: Gathering) => boolean;
};

/**
 * Returns the gathering at which the user is at this time; null if there is none. The score book may
 * stay open from one visit to the next, so its page counts only until the guests have gone on.
 */
export function eveningAt(
  entries: readonly GatheringEntry[],
  time: number,
  { page, fits = () => true }: Search,
): Gathering | null {
  const begun = gatheringsToAttend(entries, time).filter(
    (event) => actualStartOf(event) <= time && fits(event),
  );
  const latest = begun.findLast((event) => time - actualStartOf(event) >= ARRIVAL_MS) ?? begun[0];
  if (!latest) return null;
  const opened = begun.find(({ code }) => code === page);
  return opened && actualStartOf(latest) - actualStartOf(opened) < ARRIVAL_MS ? opened : latest;
}
