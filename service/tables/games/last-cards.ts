/** So long the last cards of a hand lie before anybody hears what came of it. */
export const LAST_CARDS_MS = 2000;

/** Phones always name a seat on turn. While nobody is, that must not be their own player's. */
export const anyOtherSeat = (turn: number, self: number, seats = 4): number =>
  turn === self ? (turn + 1) % seats : turn;
