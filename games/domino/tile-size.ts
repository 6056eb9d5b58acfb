/**
 * The width (`long`) and height (`short`) of a horizontal tile in layout points, and the width of a
 * small one. Tiles of all sizes have the same proportions.
 */
export const TILE = { long: 79, short: 43, smallLong: 51 };
