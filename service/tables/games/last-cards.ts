/** How long the last cards of a hand lie on the table before players see the result. */
export const LAST_CARDS_MS = 2000;

/**
 * Returns a seat to show as on turn while the last cards lie on the table, because phones always
 * expect one. It is never the player's own, or their phone would let them move.
 */
export const anyOtherSeat = (turn: number, self: number, seats = 4): number =>
  turn === self ? (turn + 1) % seats : turn;
