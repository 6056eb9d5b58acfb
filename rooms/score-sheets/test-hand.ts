import type { TarneebLogEntry } from '@/contracts/table/tarneeb';

/** A hand of tarneeb as the score sheet keeps it: a bid of eight, made. */
export const tarneebHand = (entry: Partial<TarneebLogEntry> = {}): TarneebLogEntry => ({
  hand: 1,
  dealer: 3,
  kind: 'made',
  bidder: 1,
  bid: 8,
  trump: 'hearts',
  taken: [5, 8],
  delta: [0, 8],
  scores: [0, 8],
  ...entry,
});
