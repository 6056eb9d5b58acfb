/*
 * Replaces the random source of `shuffled` with constants, so that its swaps become predictable.
 */
import { shuffled } from './shuffled';

test('the random source alone decides the order of a shuffle', () => {
  const list = ['a', 'b', 'c', 'd'];
  expect(shuffled(list, () => 0)).toEqual(['b', 'c', 'd', 'a']);
  expect(shuffled(list, () => 1 - Number.EPSILON)).toEqual(list);
});
