import { highestBid as auctionLeader, type TarneebBid } from '@/cards/trick/tarneeb/auction';

type BidButton = { tricks: number; open: boolean };

/**
 * Returns the bids to show, and which of them the player may make now. A bid of all tricks stands
 * apart, as `kabout`.
 */
export function bidChoices(
  minimum: number,
  open: readonly number[],
  top = 13,
): { numbers: BidButton[]; kabout: BidButton } {
  const button = (tricks: number) => ({ tricks, open: open.includes(tricks) });
  const count = Math.max(0, top - minimum);
  return {
    numbers: Array.from({ length: count }, (_, index) => button(minimum + index)),
    kabout: button(top),
  };
}

/**
 * Returns the highest bid and its seat, or null if there is none. If the dealer has bid the same
 * number, the dealer's bid counts.
 */
export const highestBid = (bids: readonly TarneebBid[], dealer: number) =>
  auctionLeader({ bids: [...bids], dealer });
