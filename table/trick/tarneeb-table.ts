import { highestBid as auctionLeader, type TarneebBid } from '@/cards/trick/tarneeb/auction';

type BidButton = { tricks: number; open: boolean };

/** The bids to show, and which of them the player may make now. All the tricks are a bid apart. */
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

/** Who leads the auction; the dealer may match the highest bid and then holds it. */
export const highestBid = (bids: readonly TarneebBid[], dealer: number) =>
  auctionLeader({ bids: [...bids], dealer });
