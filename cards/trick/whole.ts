export const isWhole = (
  value: unknown,
  from: number,
  to: number = Number.MAX_SAFE_INTEGER,
): value is number => Number.isInteger(value) && Number(value) >= from && Number(value) <= to;

/** One of the four seats at a table. */
export const isSeat = (value: unknown): value is number => isWhole(value, 0, 3);
