/**
 * A face is an id from 1 to 42 in every record that leaves a screen, and a position from 0 to 41 on
 * the device. Whatever is out of range counts as the first face.
 */
export const AVATAR_COUNT = 42;

const within = (value: unknown, from: number, to: number): value is number =>
  Number.isInteger(value) && (value as number) >= from && (value as number) <= to;

export function avatarIdFromIndex(index: unknown): number {
  return within(index, 0, AVATAR_COUNT - 1) ? index + 1 : 1;
}

export function avatarIndexFromId(id: unknown): number {
  return within(id, 1, AVATAR_COUNT) ? id - 1 : 0;
}
