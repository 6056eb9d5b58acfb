/*
 * Checks the seeded order that phones share, the random rounds, and how many shown questions are
 * remembered.
 */
import { pickRound, remember, roomOrder, turnQuestion } from './question-order';

const upTo = (count: number) => Array.from({ length: count }, (_, id) => id);

test('every phone has the same order for the same code', () => {
  expect(roomOrder('abc', 5)).toEqual([1, 4, 0, 3, 2]);
  expect([roomOrder('abc', 1), roomOrder('abc', 0), roomOrder('', 4)]).toEqual([[0], [], upTo(4)]);

  // Each question lasts 8 seconds: 7.9 is still slot 0, 79 is slot 9, and 80 wraps to slot 0.
  // Negative times count as 0, while NaN finds no place and gives question 0.
  const elapsed = [0, 7.9, 8, 15, 16, 79, 80, -3, NaN];
  const questions = elapsed.map((seconds) => turnQuestion('abc', 0, seconds, 10));
  expect(questions).toEqual([1, 1, 0, 0, 4, 3, 1, 1, 0]);
  expect(turnQuestion('abc', 0, 3, 0)).toBe(0);
});

test('a round begins with the questions that were not shown lately', () => {
  expect(pickRound([3, 3, -1, 0, 1], [], 10).sort()).toEqual([0, 1, 3]);
  const round = pickRound(upTo(10), upTo(6));
  expect(round).toHaveLength(7);
  expect(round.slice(0, 4).sort()).toEqual([6, 7, 8, 9]);
  expect(pickRound(upTo(10), [], 0)).toHaveLength(1);
  expect(pickRound([], [1])).toEqual([]);
});

test('only so many shown questions are remembered that a fresh round remains', () => {
  // With 10 questions and rounds of 7, three may be remembered, so the oldest, 1, is dropped.
  expect(remember([1, 2, 3], [3, 4], 10)).toEqual([2, 3, 4]);
  expect(remember([1, 2, 3], [3, 4], 7)).toEqual([]);
  expect(remember(upTo(10), [10, 11, 12, 13, 14], 15, 5)).toEqual([
    5, 6, 7, 8, 9, 10, 11, 12, 13, 14,
  ]);
});
