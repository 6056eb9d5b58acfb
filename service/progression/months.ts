import { DAY } from './weeks';

/** A month as 2030-12, and the most gatherings that one friend hosted in it. */
export type MonthOfFriends = { month: string; most: number };

const monthOf = (at: number) => new Date(at).toISOString().slice(0, 7);

/** In how many months, of those that are over, the player hosted more often than every friend. */
export function monthsLed(
  own: { began: number; hosted: boolean }[],
  friends: MonthOfFriends[],
  now: number,
): number {
  const hosted = own.filter((evening) => evening.hosted).map(({ began }) => monthOf(began));
  // The last evening of a month ends in the next one.
  const current = monthOf(now - DAY);
  return friends.filter(
    ({ month, most }) => month < current && hosted.filter((other) => other === month).length > most,
  ).length;
}
