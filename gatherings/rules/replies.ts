import { normalizeAvatarName } from '@/contracts/avatar-names';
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

type Reply = Replied & Pick<Guest, 'adults' | 'kids'>;

/**
 * Counts the people for whom guests have replied, without the host. A guest who can’t come counts as
 * one, even if others were to come along.
 */
export function peopleByAnswer(guests: readonly Reply[]): Record<GuestStatus, number> {
  const people = { coming: 0, maybe: 0, no: 0 };
  for (const { isHost, status, adults, kids } of guests) {
    if (!isHost) people[status] += status === 'no' ? 1 : Math.max(1, adults + kids);
  }
  return people;
}

/** Returns the number of people to plan food and games for, the host included. */
export const peopleComing = (guests: readonly Reply[]) => 1 + peopleByAnswer(guests).coming;

type Party = Reply & Pick<Guest, 'id'>;

/**
 * Whether a guest may be counted twice: they come alone, and another guest's reply is for several
 * people, perhaps also for them.
 */
export const mayCountTwice = (mine: Party, guests: readonly Party[]): boolean =>
  mine.status === 'coming' &&
  mine.adults + mine.kids === 1 &&
  guests.some(
    ({ id, isHost, status, adults, kids }) =>
      id !== mine.id && !isHost && status === 'coming' && adults + kids > 1,
  );

/** Whether a guest, or the host, has this name, however it is written. */
export function isNameListed(name: string, guests: readonly Pick<Guest, 'name'>[]): boolean {
  const asked = normalizeAvatarName(name);
  return asked !== '' && guests.some((guest) => normalizeAvatarName(guest.name) === asked);
}
