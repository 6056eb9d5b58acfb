/*
 * Checks the table's geometry and the stage's height with worked numbers, including sizes that are
 * missing or too small.
 */
import { setLookLayout } from './set-look-layout';
import { previewStageHeight } from './stage-height';

test('the previewed table fills the space below the bar', () => {
  expect(setLookLayout(360, 440, 58)).toEqual({
    width: 360,
    height: 440,
    top: 58,
    felt: { x: 29, y: 96, w: 302, h: 191 },
    center: { x: 180, y: 192 },
    trick: { w: 45, h: 63 },
    hand: { w: 54, h: 77, y: 317, step: 33 },
    you: { x: 180, y: 285 },
  });
});

test('a table without a valid size gets a default one, and a tiny one is enlarged', () => {
  expect(setLookLayout(0, NaN, NaN)).toMatchObject({
    width: 360,
    height: 440,
    top: 0,
    felt: { x: 29, y: 44, w: 302, h: 211 },
  });
  // The top of 200 is cut to 240 / 3 = 80. The hand stands at 240 - 57 - 12 = 171, because 30
  // below the felt would be 206.
  expect(setLookLayout(150, 100, 200)).toMatchObject({
    width: 200,
    height: 240,
    top: 80,
    hand: { y: 171 },
  });
});

// The rows cover, in order: 56% of the height, its minimum, its maximum, the columns, and their
// minimum.
test.each([
  [390, 844, 473],
  [360, 500, 300],
  [1000, 1200, 640],
  [1280, 800, 776],
  [900, 380, 360],
])('in a window of %d × %d, the previewed table is %d high', (width, height, stage) => {
  expect(previewStageHeight(width, height)).toBe(stage);
});
