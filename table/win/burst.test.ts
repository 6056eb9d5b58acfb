/*
 * Pins down what `winBurst` plans for an effect and a seed, and where the derby shout stands.
 * Exact numbers are compared because each phone computes the burst for itself.
 */
import { WIN_RECIPES } from '@/table/themes/win-recipes';

import { derbyShoutSpot, winBurst } from './burst';

const flight = (effect: string, count = 1, seed = 1) =>
  winBurst(effect, '#FFFFFF', seed)
    .particles.slice(0, count)
    .map(({ dx, dy, rotate }) => [dx, dy, rotate]);

test('a burst flies the same way on every phone', () => {
  expect(flight('fireworks', 3)).toEqual([
    [39, 0, 0],
    [59, -48, 321],
    [-51, -5, 185],
  ]);
  expect(flight('bolt', 3)).toEqual([
    [28, 0, 0],
    [-28, 46, 121],
    [-35, -11, 198],
  ]);
  expect(flight('embers')).toEqual([[33, -7, 0]]);
  // Seeds 0 and 1 are expected to give the same flight.
  expect(flight('embers', 12, 0)).toEqual(flight('embers', 12, 1));
});

test('each effect has its number of particles, its direction and its duration', () => {
  for (const [name, { up, fall, n }] of Object.entries(WIN_RECIPES)) {
    const plan = winBurst(name, '#FFFFFF', 7);
    expect(plan.particles).toHaveLength(n);
    expect(plan.duration).toBe(fall ? 1100 : 900);
    // Screen coordinates grow downwards, so a particle that rises has a negative `dy`.
    if (up) expect(plan.particles.every(({ dy }) => dy <= 0)).toBe(true);
  }
  expect(winBurst('ripple', '#FFFFFF')).toMatchObject({ rings: 2, flash: false });
  // `toString` is no recipe, but plain objects inherit a member of that name, so a careless lookup
  // would find it.
  expect(winBurst('toString', '#FFFFFF')).toMatchObject({ rings: 1, particles: [] });
});

test('the shout of the derby theme stands towards the winner, or is left out on a small table', () => {
  // This is the smallest box that still gets a shout: one less in width or height gives null.
  const box = { left: 92, top: 100, width: 140, height: 106 };
  expect(derbyShoutSpot('top', { ...box, width: 139 })).toBeNull();
  expect(derbyShoutSpot('top', { ...box, height: 105 })).toBeNull();
  expect(derbyShoutSpot('top', box)).toEqual({ left: 102, top: 120, width: 120, height: 56 });
  expect(derbyShoutSpot('bottom', box)?.top).toBe(134);
  expect(derbyShoutSpot('left', box)?.top).toBe(125);
});
