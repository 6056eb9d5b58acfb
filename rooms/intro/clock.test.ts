/*
 * Checks that `followPaths` merges paths with different times into one list of frames, with a
 * value for each path in every frame.
 */
import { followPaths } from './clock';

test('a view follows paths with different times, each of which stays at its ends', () => {
  // `followPaths` only passes `by` on, so no real run is needed.
  const by = null as never;
  const opacity = [
    [100, 0],
    [200, 1],
  ] as const;
  // The point at 2000 lies past the length of 1000 and must not add a frame.
  const x = [
    [150, 0],
    [250, 10],
    [2000, 10],
  ] as const;
  // At 200 ms, `x` is halfway between 150 and 250, hence 5.
  const { frames } = followPaths({ by, length: 1000 }, { opacity, x, rotate: [[150, 5]] });
  expect(frames).toEqual([
    { at: 0, opacity: 0, x: 0, rotate: 5 },
    { at: 0.1, opacity: 0, x: 0, rotate: 5 },
    { at: 0.15, opacity: 0.5, x: 0, rotate: 5 },
    { at: 0.2, opacity: 1, x: 5, rotate: 5 },
    { at: 0.25, opacity: 1, x: 10, rotate: 5 },
    { at: 1, opacity: 1, x: 10, rotate: 5 },
  ]);
});
