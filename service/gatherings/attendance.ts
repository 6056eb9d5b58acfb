import type { Plan } from '@/contracts/plan';

import type { StoredGuest } from './guests';

/** How long before an evening begins its first guests may already play. */
const EARLY_MS = 3 * 60 * 60_000;

/** Returns when an evening begins: as planned, or earlier if the host has started it before that. */
export const beginOf = ({ startsAt, startedAt }: Pick<Plan, 'startsAt' | 'startedAt'>): number =>
  Math.min(Date.parse(startsAt), Date.parse(startedAt ?? startsAt));

/** Whether a game that ended at this time belongs to the evening, and was not only tried out. */
export const isAtEvening = (endedAt: number, begins: number): boolean =>
  endedAt >= begins - EARLY_MS;

type Signs = Pick<StoredGuest, 'isHost' | 'status' | 'played' | 'seen'>;

/**
 * Whether this person counts as having been at the evening that begins at `begins`: those who said
 * that they would come, and those who came without having said so.
 */
export const wasThere = ({ isHost, status, played, seen }: Signs, begins: number): boolean =>
  isHost ||
  status === 'coming' ||
  (played !== null && isAtEvening(played, begins)) ||
  (seen !== null && seen >= begins);

/** Whether the evening's next tables keep a chair for this person. */
export const isExpected = (guest: Signs, begins: number): boolean =>
  guest.isHost || (guest.status !== 'no' && wasThere(guest, begins));
