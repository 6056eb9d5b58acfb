/*
 * Checks the weekly streaks, the levels and the months led with small worked examples. The tests
 * of streaks and months pass in the present time, so their results do not depend on the clock.
 */
import { levelOf } from './levels';
import { monthsLed } from './months';
import { streakOf } from './weeks';

/** Thursdays of 2030 by their number: the 3rd, 10th, 17th, 24th and 31st of January, … */
const thursday = (number: number) =>
  Date.parse('2030-01-03T20:00:00Z') + (number - 1) * 604_800_000;

// After the name come the weeks with an evening, the present week, then the expected current,
// longest and strictly longest streak. In "one missed week a month", week 3 begins on 14 January
// and week 7 on 11 February, so both are forgiven and six weeks count; strictly, the longest run
// is weeks 4 to 6.
test.each([
  ['no evening', [], 5, 0, 0, 0],
  ['one this week', [5], 5, 1, 1, 1],
  ['this week is not missed yet', [3, 4], 5, 2, 2, 2],
  ['two in one week', [4, 4, 5], 5, 2, 2, 2],
  ['one missed week a month', [1, 2, 4, 5, 6, 8], 8, 6, 6, 3],
  ['two missed weeks in one month', [1, 3, 5], 5, 1, 2, 1],
  ['missed at the end of a month and at the beginning of the next', [3, 4, 7], 7, 3, 3, 2],
  ['a long pause', [1, 2, 3], 20, 0, 3, 3],
])('the weeks in a row are counted right: %s', (_, weeks, now, current, longest, strictly) => {
  const evenings = weeks.map(thursday);
  expect(streakOf(evenings, thursday(now))).toMatchObject({ weeks: current, longest });
  expect(streakOf(evenings, thursday(now), true).longest).toBe(strictly);
});

test('a week begins on Monday in UTC', () => {
  const evenings = ['2030-01-06T23:59:00Z', '2030-01-07T00:00:00Z'].map((at) => Date.parse(at));
  expect(streakOf(evenings, evenings[1]!)).toEqual({ weeks: 2, longest: 2, multiplier: 1.1 });
  // Pay stops growing at ten weeks, so 52 weeks give 1 + 10 / 20.
  const year = Array.from({ length: 52 }, (_, week) => thursday(week + 1));
  expect(streakOf(year, thursday(52)).multiplier).toBe(1.5);
});

// Level 1 takes 100 XP and level 2 takes 125, so level 3 begins at 225.
test.each([
  [0, 1, 0, 100],
  [99, 1, 99, 100],
  [100, 2, 0, 125],
  [224, 2, 124, 125],
  [225, 3, 0, 150],
])('%i XP are level %i', (total, level, levelXp, nextLevelXp) => {
  expect(levelOf(total)).toEqual({ level, levelXp, nextLevelXp });
});

test('a player leads a past month if they hosted more often than each of their friends', () => {
  const evening = (date: string, hosted = true) => ({ began: Date.parse(date), hosted });
  const own = [evening('2030-01-05'), evening('2030-01-12'), evening('2030-01-19', false)];
  const led = (now: string, ...friends: Parameters<typeof monthsLed>[1]) =>
    monthsLed(own, friends, Date.parse(now));
  expect(led('2030-02-10', { month: '2030-01', most: 1 })).toBe(1);
  // A tie is no lead: the player hosted two of their three evenings in January.
  expect(led('2030-02-10', { month: '2030-01', most: 2 })).toBe(0);
  // Six hours into February in UTC, January does not count yet.
  expect(led('2030-02-01T06:00:00Z', { month: '2030-01', most: 0 })).toBe(0);
  expect(led('2030-02-10', { month: '2029-12', most: 0 })).toBe(0);
});
