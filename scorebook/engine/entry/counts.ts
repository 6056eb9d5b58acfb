import { type Answers, orZero, replaceAt, sum } from './form';

type Counts = { counts: Answers; auto: number | null };

export const addsUp = (counts: Answers, total: number): boolean =>
  !counts.includes(null) && sum(counts) === total;

/**
 * Sets one count. The last missing count is worked out from the total, until the players set it
 * themselves. It stays missing while the other counts exceed the total.
 */
export function setCount(
  { counts: before, auto: followed }: Counts,
  total: number,
  seat: number,
  value: number,
): Counts {
  const counts = replaceAt(before, seat, value);
  const missing = counts.flatMap((count, index) => (count === null ? [index] : []));
  const auto = followed !== null && followed !== seat ? followed : null;
  const follows = auto ?? (missing.length === 1 ? missing[0] : null);
  if (follows === null) return { counts, auto: null };

  const left = total - sum(replaceAt(counts, follows, null));
  return left >= 0
    ? { counts: replaceAt(counts, follows, left), auto: follows }
    : { counts: replaceAt(counts, follows, null), auto: null };
}

/**
 * Gives a seat everything that the other seats did not take, or returns null when these have too
 * much already.
 */
export function giveRest(counts: Answers, total: number, seat: number): Counts | null {
  const left = total - sum(replaceAt(counts, seat, null));
  return left < 0 ? null : { counts: replaceAt(orZero(counts), seat, left), auto: null };
}
