import type { RandomSource } from './random-source';

/** Returns a copy of a list in random order. */
export function shuffled<Item>(list: readonly Item[], random: RandomSource = Math.random): Item[] {
  const result = [...list];
  for (let last = result.length - 1; last > 0; last -= 1) {
    const chosen = Math.floor(random() * (last + 1));
    [result[last], result[chosen]] = [result[chosen]!, result[last]!];
  }
  return result;
}
