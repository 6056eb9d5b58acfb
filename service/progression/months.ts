import { DAY } from './weeks';

/** A month as 2030-12, and the most gatherings that one friend hosted in it. */
export type MonthOfFriends = { month: string; most: number };

const monthOf = (at: number) => new Date(at).toISOString().slice(0, 7);

/** Returns in how many past months the player hosted more often than each of their friends. */
export function monthsLed(
  own: { began: number; hosted: boolean }[],
  friends: MonthOfFriends[],
  now: number,
): number {
  const hosted = own.filter((evening) => evening.hosted).map(({ began }) => monthOf(began));
  // Waits one more day before a month counts as past, because its last evening may end in the next
  // month.
  const current = monthOf(now - DAY);
  return friends.filter(
    ({ month, most }) => month < current && hosted.filter((other) => other === month).length > most,
  ).length;
}
