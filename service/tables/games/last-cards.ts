/** How long the last cards of a hand lie on the table before players see the result. */
export const LAST_CARDS_MS = 2000;

/**
 * Returns the seat to name as the one on turn while no player is. A phone always expects one, and
 * would let its own player move if it were theirs.
 */
export const anyOtherSeat = (turn: number, self: number, seats = 4): number =>
  turn === self ? (turn + 1) % seats : turn;
