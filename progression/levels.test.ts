/*
 * Pins the edge cases of the level helpers with tables of inputs: levels on and beyond the title
 * steps, XP outside its range, and streaks that are negative or not a number.
 */
import { levelProgress, nextTitle, streakCells, titleTrack } from './levels';

test.each([
  [1, ['done', 'next', 'later', 'later', 'later'], 5],
  [5, ['done', 'done', 'next', 'later', 'later'], 10],
  [40, ['done', 'done', 'done', 'done', 'done'], undefined],
])('at level %i the titles are %p', (level, states, next) => {
  expect(titleTrack(level).map(({ state }) => state)).toEqual(states);
  expect(nextTitle(level)?.level).toBe(next);
});

// 130 of 120 XP is cut to 120, so the fraction stops at 1. A need of 0 is raised to 1, so the
// division gives 0 and not NaN.
test.each([
  [30, 120, { have: 30, need: 120, remaining: 90, fraction: 0.25 }],
  [130, 120, { have: 120, need: 120, remaining: 0, fraction: 1 }],
  [0, 0, { have: 0, need: 1, remaining: 1, fraction: 0 }],
])('the progress of a level with %i of %i XP', (levelXp, nextLevelXp, progress) => {
  expect(levelProgress({ level: 3, levelXp, nextLevelXp })).toEqual({
    level: 3,
    next: 4,
    ...progress,
  });
});

test.each([
  [3, '.......***'],
  [12, '**********'],
  [-1, '..........'],
  [Number.NaN, '..........'],
])('a streak of %p weeks lights %s', (weeks, cells) => {
  const shown = streakCells(weeks).map((lit) => (lit ? '*' : '.'));
  expect(shown.join('')).toBe(cells);
});
