import type { Guest, GuestStatus } from '@/contracts/guest';

type Replied = Pick<Guest, 'isHost' | 'status'>;

export const rowRole = ({ isHost, status }: Replied): 'host' | GuestStatus =>
  isHost ? 'host' : status;

/** Counts the guests by their answer, without the host, who is always there. */
export function replyCounts(guests: readonly Replied[]): Record<GuestStatus, number> {
  const counts = { coming: 0, maybe: 0, no: 0 };
  for (const { isHost, status } of guests) if (!isHost) counts[status] += 1;
  return counts;
}

/** Returns the number of people to plan food and games for, the host included. */
export function peopleComing(
  guests: readonly Pick<Guest, 'isHost' | 'status' | 'adults' | 'kids'>[],
) {
  return guests
    .filter(({ isHost, status }) => !isHost && status === 'coming')
    .reduce((people, { adults, kids }) => people + Math.max(1, adults + kids), 1);
}
