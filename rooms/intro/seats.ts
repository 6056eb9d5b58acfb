/**
 * Returns the order in which the intro searches the seats for the 7 of hearts. The king, who holds
 * it, comes last.
 */
export const searchOrder = (king: number): number[] =>
  [1, 2, 3, 4].map((step) => (king + step) % 4);

export type SeatRole = 'me' | 'partner' | 'rival';

export function seatRole(seat: number, self: number, partners: boolean): SeatRole {
  if (seat === self) return 'me';
  return partners && seat === (self + 2) % 4 ? 'partner' : 'rival';
}

export const firstBidder = (dealer: number): number => (dealer + 1) % 4;
