import type { GatheringEntry } from '@/account/gatherings/records';
import { beginOf, type Gathering } from '@/contracts/gathering';
import { gatheringsToAttend } from '@/gatherings/games/live-games';

/**
 * A guest of two gatherings on one day has gone on to the second if it begins at least this much
 * later than the first. If it begins earlier, the guest may be at either.
 */
const NEXT_VISIT_MS = 2 * 3_600_000;

type Search = {
  /** The code of the gathering from whose page the user comes, or null. */
  page: string | null;
  /** Whether the user can be at this gathering; without it, they can be at each one. */
  fits?: (event: Gathering) => boolean;
};

/**
 * Returns the gathering at which the user is at this time; null if there is none, or if it could be
 * one of several.
 */
export function eveningAt(
  entries: readonly GatheringEntry[],
  time: number,
  { page, fits = () => true }: Search,
): Gathering | null {
  const running = gatheringsToAttend(entries, time).filter(
    (event) => beginOf(event) <= time && fits(event),
  );
  const opened = running.find(({ code }) => code === page);
  if (opened) return opened;
  const [latest, before] = running.reverse();
  if (!latest || !before) return latest ?? null;
  const apart = Date.parse(latest.startsAt) - Date.parse(before.startsAt);
  return apart >= NEXT_VISIT_MS ? latest : null;
}
