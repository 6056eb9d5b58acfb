/*
 * Checks the mixing and its rounding, and that a short hex value or a colour name on either side
 * leaves the first colour as it was.
 */
import { shade } from './shade';

test.each([
  ['#3DE0B0', '#FFFFFF', 0.4, '#8becd0'],
  ['#3de0b0', '#000000', 0.4, '#25866a'],
  ['#000000', '#FFFFFF', 0, '#000000'],
  ['#fff', '#000000', 0.5, '#fff'],
  ['teal', '#000000', 0.5, 'teal'],
  ['#3DE0B0', 'black', 0.5, '#3DE0B0'],
])('%s toward %s by %p is %s', (colour, toward, amount, mixed) => {
  expect(shade(colour, toward, amount)).toBe(mixed);
});
