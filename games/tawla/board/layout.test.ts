/*
 * Checks the board's geometry as plain numbers, without rendering. The cases cover the measures
 * derived from a width, the direction of the points, the shortening of tall stacks, and touch
 * areas that grow without overlapping.
 */
import { emptyPoint } from '@/games/tawla/rules/board';

import {
  barStack,
  measureBoard,
  pointFrame,
  pointStack,
  pointTouch,
  trayFrame,
  trayTouch,
} from './layout';

// For 460, the twelve points share 460 − 16 − 39 − 32 − 10 = 363, so each is 30.25 wide. The 10
// covers the gaps between the parts and the 1 left at either end.
test.each([
  [460, { inset: 8, tray: 39, bar: 32, point: 30.25, checker: 27, row: 141, middle: 15 }, 313],
  [328, { inset: 6, tray: 28, bar: 23, point: 21.25, checker: 19, row: 101, middle: 10 }, 224],
])('the measures of a board that is %i wide', (side, measures, height) => {
  const board = measureBoard(side);
  expect(board).toMatchObject({ ...measures, height });
  // Everything fits between the two sides of the frame.
  expect(trayFrame(board, 0).left + board.tray).toBeCloseTo(side - board.inset - 1);
});

test('seat 0 travels left along the top and right along the bottom', () => {
  const board = measureBoard(328);
  // Lists the points in the order 24 to 1, so the first twelve are the upper row.
  const places = Array.from({ length: 24 }, (_, index) => pointFrame(board, 24 - index));
  const lefts = places.map(({ left }) => left);
  expect(lefts.slice(0, 12)).toEqual([...lefts.slice(0, 12)].sort((a, b) => b - a));
  expect(lefts.slice(12)).toEqual([...lefts.slice(12)].sort((a, b) => a - b));
  expect(new Set(places.slice(0, 12).map(({ top }) => top))).toEqual(new Set([board.inset]));
});

/**
 * `count` leaves out the trapped checker, whose seat is `pinned`. Five on a trapped one are
 * therefore six to draw: one is cut off, and the number shown is 5.
 */
const stack = (count: number, pinned = -1) => pointStack({ owner: 0, count, pinned });

test.each([
  ['no checkers', pointStack(emptyPoint), [], null],
  ['five', stack(5), [0, 0, 0, 0, 0], null],
  ['seven', stack(7), [0, 0, 0, 0, 0], 7],
  ['one on a trapped one', stack(1, 1), [1, 0], null],
  ['five on a trapped one', stack(5, 1), [1, 0, 0, 0, 0], 5],
  ['two on the bar', barStack(1, 2), [1, 1], null],
  ['four on the bar', barStack(1, 4), [1, 1, 1], 4],
])(
  'the drawn checkers and the number on a stack: %s',
  (_, { seats, number }, expectedSeats, expectedNumber) => {
    expect({ seats, number }).toEqual({ seats: expectedSeats, number: expectedNumber });
  },
);

test('the touch area of a point reaches over idle neighbours, but never over active ones', () => {
  const board = measureBoard(308);
  const touch = (point: number, ...active: number[]) =>
    pointTouch(board, point, (other) => active.includes(other));
  const right = ({ left, width }: { left: number; width: number }) => left + width;

  // Points 10 and 8 each lend half their width.
  expect(touch(9, 9).width).toBe(2 * board.point);
  expect(touch(9)).toEqual(pointFrame(board, 9));
  // The first of each pair lies to the left. Points 9 and 7 both borrow half of point 8 and meet
  // in its middle; 0.01 allows for rounding.
  for (const [one, other] of [
    [9, 8],
    [9, 7],
    [20, 21],
    [20, 22],
  ]) {
    expect(right(touch(one, one, other))).toBeLessThanOrEqual(touch(other, one, other).left + 0.01);
  }
  // An upper and a lower point share the gap in the middle.
  const upper = touch(16, 16, 9);
  // Here both areas meet at 107: the upper one is 96 + 6 + 5 high from 0, the lower one starts at
  // 112 − 5.
  expect(upper.top + upper.height).toBeLessThanOrEqual(touch(9, 16, 9).top);
});

test('the touch area of an open tray is as wide as a thumb, unless the point beside it is active', () => {
  const board = measureBoard(328);
  // The tray is 28 wide and gains 7 outside and 9 inside, which makes 44. With an active neighbour
  // the inside gain drops to 4.
  expect(trayTouch(board, 0, false).width).toBe(44);
  expect(trayTouch(board, 0, true).left).toBe(trayFrame(board, 0).left - 4);
});
