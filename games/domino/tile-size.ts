/** A tile that lies flat, in layout points; everything about it grows and shrinks with its length. */
export const TILE = { long: 79, short: 43, smallLong: 51 };
