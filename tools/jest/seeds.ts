import type { RandomSource } from '@/random/random-source';
import { seededRandom } from '@/random/seeded-random';

export { seededRandom };

/**
 * Calls `play` once for each seed. A failure names its seed; SEED=17 in the environment plays only
 * that seed again.
 */
export function forSeeds(count: number, play: (random: RandomSource, seed: number) => void): void {
  const only = process.env.SEED;
  const seeds = only ? [Number(only)] : Array.from({ length: count }, (_, index) => index + 1);
  for (const seed of seeds) {
    try {
      play(seededRandom(seed), seed);
    } catch (error) {
      if (error instanceof Error) error.message = `Seed ${seed}: ${error.message}`;
      throw error;
    }
  }
}
