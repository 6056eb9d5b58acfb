import { TARNEEB_TRICKS, type TarneebRules } from './score';

/** Null until the seat has bid or passed. */
export type TarneebBid = number | 'pass' | null;

type Auction = {
  phase: string;
  options: TarneebRules;
  dealer: number;
  bids: TarneebBid[];
  turn: number;
};

type HighestBid = { seat: number; tricks: number };

/**
 * Returns the highest bid. If the dealer has bid the same number as another seat, the dealer's bid
 * counts.
 */
export function highestBid({ bids, dealer }: Pick<Auction, 'bids' | 'dealer'>): HighestBid | null {
  return bids.reduce<HighestBid | null>((highest, tricks, seat) => {
    if (typeof tricks !== 'number') return highest;
    const equalled = seat === dealer && tricks === highest?.tricks;
    return !highest || tricks > highest.tricks || equalled ? { seat, tricks } : highest;
  }, null);
}

/**
 * Returns the bids that are high enough for the seat, from the lowest. Does not check whether it is
 * this seat's turn.
 */
export function biddableRange(state: Auction, seat: number = state.turn): number[] {
  if (state.phase !== 'bidding') return [];
  const { options, dealer } = state;
  const highest = highestBid(state);
  const takesOver = options.auction === 'laps' && seat === dealer && highest?.seat !== dealer;
  const above = highest ? highest.tricks + (takesOver ? 0 : 1) : 0;
  const lowest = Math.max(options.minimumBid, above);
  return Array.from({ length: Math.max(0, TARNEEB_TRICKS - lowest + 1) }, (_, i) => lowest + i);
}

const hasSeveralLaps = ({ auction }: TarneebRules): boolean =>
  auction === 'laps' || auction === 'climb';

export const mayStillBid = ({ options, bids }: Auction, seat: number): boolean =>
  hasSeveralLaps(options) ? bids[seat] !== 'pass' : bids[seat] === null;

/** Returns the seat that bids or passes after `seat`, or undefined when the auction is over. */
export function nextBidder(state: Auction, seat: number): number | undefined {
  const holder = highestBid(state)?.seat;
  return [1, 2, 3, 4]
    .map((steps) => (seat + steps) % 4)
    .find(
      (next) =>
        mayStillBid(state, next) &&
        (!hasSeveralLaps(state.options) ||
          (next !== holder && biddableRange(state, next).length > 0)),
    );
}
