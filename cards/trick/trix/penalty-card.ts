import { isSeat } from '@/cards/trick/whole-numbers';

/** What a doubled card gives its taker and the seat that gains by it. */
export type DoubledPair = readonly [number, number];

/**
 * How a king of hearts or a queen was taken. `ledBy` is the seat that led the trick in which the
 * holder took the card that he doubled himself, and null when another seat took it.
 */
export type PenaltyCardTake = {
  takenBy: number;
  doubled: null | { holder: number; ledBy: number | null };
};

/** The points per seat for one card. Doubling moves points between seats and never adds any. */
export function scoreCard(
  { takenBy, doubled }: PenaltyCardTake,
  penalty: number,
  pair: DoubledPair = [2 * penalty, -penalty],
): number[] {
  if (!isSeat(takenBy)) throw new RangeError('seat');
  const seats = [0, 1, 2, 3];
  if (!doubled) return seats.map((seat) => (seat === takenBy ? penalty : 0));

  const { holder, ledBy } = doubled;
  const caughtHimself = holder === takenBy;
  const [taker, gainer] = pair;
  if (!isSeat(holder) || taker + gainer !== penalty) throw new RangeError('doubled');
  if (caughtHimself ? !isSeat(ledBy) : ledBy !== null) throw new RangeError('doubled');

  // Whoever leads the trick in which he takes his own card gets both parts: the plain penalty.
  const gaining = ledBy ?? holder;
  return seats.map((seat) => (seat === takenBy ? taker : 0) + (seat === gaining ? gainer : 0));
}
