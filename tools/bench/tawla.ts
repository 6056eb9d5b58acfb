import { performance } from 'node:perf_hooks';

import { chooseTawlaTurn } from '@/games/tawla/rules/computer';
import { singleSteps, tawlaDestinations } from '@/games/tawla/rules/legal-steps';
import { randomMatch } from '@/games/tawla/rules/test-play';
import { seededRandom } from '@/random/seeded-random';

import { report } from './measure';

/**
 * Returns the time of the shortest of three runs, as something else may have slowed down the
 * others.
 */
function time(run: () => unknown): number {
  const times = [1, 2, 3].map(() => {
    const start = performance.now();
    run();
    return performance.now() - start;
  });
  return Math.min(...times);
}

// Measures only doubles, which leave by far the most moves to consider.
let destinations = 0;
let computer = 0;
for (let seed = 1; seed <= 200; seed += 1) {
  const variant = seed % 2 === 0 ? 'frangi' : 'mahbusa';
  for (const game of randomMatch({ variant, matchTo: 1 }, seededRandom(seed))) {
    if (game.remaining.length < 4) continue;
    for (const from of new Set(singleSteps(game).map((step) => step.from))) {
      destinations = Math.max(
        destinations,
        time(() => tawlaDestinations(game, from)),
      );
    }
    computer = Math.max(
      computer,
      time(() => chooseTawlaTurn(game, 'normal', Math.random)),
    );
  }
}
report('where one checker can get to, in the worst of 200 games', destinations, 2);
report('a move of the computer, in the worst of 200 games', computer, 30);
