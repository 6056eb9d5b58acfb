/**
 * Checks for whole numbers within a range; NaN and the infinities fail, since their remainder is
 * NaN.
 */
const LARGEST = Number.MAX_SAFE_INTEGER;

export const isWhole = (value: unknown, from: number, to = LARGEST): value is number =>
  typeof value === 'number' && value % 1 === 0 && value >= from && value <= to;

export const isSeat = (value: unknown): value is number => isWhole(value, 0, 3);
