/*
 * Checks the ranks, the podium, the rows below it, the weekly summary and the countdown to the
 * next board. `boardOf` turns a list of XP into a board. The lists run from highest to lowest,
 * because `boardView` keeps the order of the entries and does not sort them.
 */
import type { ProgressionBoard } from '@/contracts/progression';

import { boardRows, boardView, resetDays, weekSummary } from './board';

const END = '2026-07-06T00:00:00.000Z';
const HOUR = 3_600_000;

/** The player is the entry at `self`. */
function boardOf(xps: number[], self?: number): ProgressionBoard {
  const entries = xps.map((xp, index) => ({
    id: `${index}`,
    name: '',
    avatarId: null,
    level: 1,
    xp,
    self: index === self,
  }));
  return { weekStartsAt: END, weekEndsAt: END, optedOut: false, entries };
}

// Podium places read as `place:rank`. With 50, 50, 30 and 0, two players share rank 1 and the next
// has 1 + 2 = 3. Entries with 0 XP stay off the podium.
test.each([
  ['a shared first rank', boardOf([50, 50, 30, 0], 3), ['2:1', '1:1', '3:3'], [4]],
  ['the player on the podium also gets a row', boardOf([50, 40], 0), ['2:2', '1:1'], [1]],
  ['a single player with XP', boardOf([5, 0, 0]), ['1:1'], [2, 2]],
  ['a week that has just begun', boardOf([0, 0], 1), [], [1, 1]],
  ['no board yet', null, [], []],
])('the podium and the rows below it: %s', (_, board, podium, rows) => {
  const view = boardView(board);
  expect(view.podium.map(({ place, entry }) => `${place}:${entry.rank}`)).toEqual(podium);
  expect(boardRows(view).map(({ rank }) => rank)).toEqual(rows);
});

test('the summary of the week has the player’s rank and the number of friends', () => {
  expect(weekSummary(null)).toBeNull();
  // `of` counts the player too, `friends` does not.
  expect(weekSummary(boardOf([50, 40, 40], 2))).toEqual({
    xp: 40,
    rank: 2,
    of: 3,
    friends: 2,
    hidden: false,
  });
  expect(weekSummary(boardOf([50]))).toMatchObject({ xp: null, rank: null, friends: 1 });
});

// Part days round up: 30 hours are 1.25 days, so 2. Ten days are cut to 7, a past end is raised to
// 1, and an unreadable date gives 7.
test.each([
  [END, 1.5, 1],
  [END, 30, 2],
  [END, 24 * 6.5, 7],
  [END, 24 * 10, 7],
  [END, -5, 1],
  ['soon', 0, 7],
])(
  'a board that ends at %s says, %p hours before, that it starts again in %i days',
  (end, hours, days) => {
    expect(resetDays(end, Date.parse(END) - hours * HOUR)).toBe(days);
  },
);
