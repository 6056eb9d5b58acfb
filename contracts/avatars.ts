/**
 * Records and requests name a face by an id from 1 to 42, the device's own profile by an index from
 * 0 to 41. A value out of range is converted to the first face.
 */
export const AVATAR_COUNT = 42;

export const MASCULINE_FACES: readonly number[] = [
  2, 4, 8, 12, 18, 20, 22, 24, 26, 28, 30, 32, 34, 36, 37, 40, 42,
];
export const FEMININE_FACES: readonly number[] = [
  1, 7, 9, 13, 19, 25, 27, 29, 31, 33, 35, 38, 39, 41,
];

/** Young people with short hair or a cap, who may be men or women. */
export const NEUTRAL_FACES: readonly number[] = [5, 6, 10, 14, 16];

export const ALL_FACES: readonly number[] = Array.from(
  { length: AVATAR_COUNT },
  (_, index) => index + 1,
);

const within = (value: unknown, from: number, to: number): value is number =>
  Number.isInteger(value) && (value as number) >= from && (value as number) <= to;

export function avatarIdFromIndex(index: unknown): number {
  return within(index, 0, AVATAR_COUNT - 1) ? index + 1 : 1;
}

export function avatarIndexFromId(id: unknown): number {
  return within(id, 1, AVATAR_COUNT) ? id - 1 : 0;
}
