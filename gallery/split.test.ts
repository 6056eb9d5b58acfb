/*
 * Checks the arithmetic that turns a split into a scroll offset and back, then the fallbacks for
 * unusable numbers, then the moves made by a tap or a key.
 */
import { offsetForSplit, shownPercent, splitFromOffset, stepSplit, toggleSplit } from './split';

test('a split and a scroll position can be turned into each other', () => {
  expect([0, 0.3, 1].map((split) => offsetForSplit(split, 400))).toEqual([400, 280, 0]);
  expect([400, 280, 0].map((offset) => splitFromOffset(offset, 400))).toEqual([
    0,
    expect.closeTo(0.3),
    1,
  ]);
  // Half of 329 is 164.5, and offsets are rounded to whole numbers, so 165 comes out.
  expect(offsetForSplit(0.5, 329)).toBe(165);
  // A scroll view can be pulled past its end for a moment.
  expect([-20, 420].map((offset) => splitFromOffset(offset, 400))).toEqual([1, 0]);
});

test('without a valid width or position, the divider is in the middle', () => {
  expect([splitFromOffset(10, 0), splitFromOffset(NaN, 400)]).toEqual([0.5, 0.5]);
  // An unusable split counts as 0.5, which gives offset 200 of 400 and 50 percent.
  expect([offsetForSplit(0.5, 0), offsetForSplit(NaN, 400), shownPercent(NaN)]).toEqual([
    0, 200, 50,
  ]);
});

test('a tap moves the divider to the farther end, a key moves it by a tenth', () => {
  expect([0, 0.49, 0.5, 1].map(toggleSplit)).toEqual([1, 1, 0, 0]);
  // Showing more of the set lowers the split, and clamping keeps 0 at 0.
  const more = [0.5, 0.3, 0.1, 0].map((split) => stepSplit(split, true));
  expect(more).toEqual([0.4, 0.2, 0, 0]);
  expect([0.7, 1].map((split) => stepSplit(split, false))).toEqual([0.8, 1]);
  expect(shownPercent(stepSplit(0.5, true))).toBe(60);
});
