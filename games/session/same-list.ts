/**
 * Compares order as well as content, using `===`; two empty lists match.
 */
export function isSameList<T>(one: readonly T[], other: readonly T[]): boolean {
  return one.length === other.length && one.every((item, index) => item === other[index]);
}
