import { isSeat } from '@/cards/trick/whole-numbers';

/**
 * The points that a doubled card gives to the seat that takes it, and to the seat that gains by it.
 */
export type DoubledPoints = readonly [number, number];

/**
 * How a king of hearts or a queen was taken. `ledBy` is set only if the holder took the card that
 * they had doubled themselves: it is the seat that led this trick.
 */
export type PenaltyCardTake = {
  takenBy: number;
  doubled: null | { holder: number; ledBy: number | null };
};

/**
 * Returns each seat's points for one card. Doubling moves points between seats, but their sum stays
 * the same.
 */
export function scoreCard(
  { takenBy, doubled }: PenaltyCardTake,
  penalty: number,
  pair: DoubledPoints = [2 * penalty, -penalty],
): number[] {
  if (!isSeat(takenBy)) throw new RangeError('seat');
  const seats = [0, 1, 2, 3];
  if (!doubled) return seats.map((seat) => (seat === takenBy ? penalty : 0));

  const { holder, ledBy } = doubled;
  const caughtHimself = holder === takenBy;
  const [taker, gainer] = pair;
  if (!isSeat(holder) || taker + gainer !== penalty) throw new RangeError('doubled');
  if (caughtHimself ? !isSeat(ledBy) : ledBy !== null) throw new RangeError('doubled');

  // The holder gains, or the leader of the trick if the holder took the card. A holder who also led
  // this trick gets both parts, which add up to the plain penalty.
  const gaining = ledBy ?? holder;
  return seats.map((seat) => (seat === takenBy ? taker : 0) + (seat === gaining ? gainer : 0));
}
