/**
 * `long` and `short` are the width and height of a horizontal tile in layout points; `smallLong` is
 * the width of a small one. Tiles of every other size keep these proportions.
 */
export const TILE = { long: 79, short: 43, smallLong: 51 };
