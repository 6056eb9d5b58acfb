import type { Gathering } from '@/contracts/gathering';
import { keepEqual } from '@/platform/keep-equal';

/**
 * Whether the page of a gathering may have other buttons than at the reading before, or have them
 * elsewhere. One more guest moves none, unless it is the first.
 */
export function mayMoveButtons(before: Gathering | null, now: Gathering | null): boolean {
  if (!before || !now) return true;
  const hadGuests = before.guests.length > 1 && now.guests.length > 1;
  const guests = hadGuests ? { guests: before.guests, counts: before.counts } : {};
  return keepEqual(before, { ...now, ...guests }) !== before;
}
