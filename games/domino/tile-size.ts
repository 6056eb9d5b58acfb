/**
 * The size of a flat tile in layout points, and the length of a small one. Tiles of another length
 * are scaled as a whole.
 */
export const TILE = { long: 79, short: 43, smallLong: 51 };
