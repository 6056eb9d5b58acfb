import { takesPart } from '@/contracts/guest';

import type { StoredGuest } from './guests';

const HOUR = 60 * 60_000;
/** How long before an evening begins its host may start it, and its first guests may already play. */
const EARLY_MS = 3 * HOUR;
/** How long after an evening has begun its last guests may still play. */
const LATE_MS = 24 * HOUR;

/** Whether this time is too early for an evening: a game that ended then was only tried out. */
export const isTooEarly = (time: number, begins: number): boolean => time < begins - EARLY_MS;

/** Whether a game that ends at this time belongs to the evening. */
export const isAtEvening = (endedAt: number, begins: number): boolean =>
  !isTooEarly(endedAt, begins) && endedAt < begins + LATE_MS;

type Signs = Pick<StoredGuest, 'isHost' | 'status' | 'played' | 'seen'>;

/**
 * Whether this person counts as having been at the evening that begins at `begins`: those who said
 * that they would come, and those who came without having said so.
 */
export const wasThere = ({ isHost, status, played, seen }: Signs, begins: number): boolean =>
  takesPart({ isHost, status }) ||
  // Games after the evening are not noted, or they would replace the evening's last one.
  (played !== null && !isTooEarly(played, begins)) ||
  (seen !== null && seen >= begins);

/** Whether the evening's next tables reserve a chair for this person. */
export const isExpected = (guest: Signs, begins: number): boolean =>
  guest.isHost || (guest.status !== 'no' && wasThere(guest, begins));
