/*
 * Checks the words that results are shown with, including the fallbacks for a missing table, an
 * unknown game and an unreadable date.
 */
import type { GameResult } from '@/contracts/results';

import { finishDate, resultTitle, roundsCount } from './titles';

test('titles, counts and dates of results are written as in each language', () => {
  const table = { game: 'trix', mode: 'teams', rounds: 20 } as const;
  const sheet: GameResult = {
    id: '000000000001',
    game: 'scoreboard',
    finishedAt: '2026-03-05T19:30:00.000Z',
    selfId: '',
    players: [],
    table,
  };
  expect(resultTitle(sheet, 'en')).toBe('Score Book · Trix · Pairs');
  expect(resultTitle({ ...sheet, table: undefined }, 'en')).toBe('Score Book');
  expect(resultTitle({ ...sheet, game: 'chess' as never }, 'de')).toBe('Spiel');

  // Counts are rounded and kept at 0 or above before a plural form is chosen: -1 reads as 0, and
  // 2.4 takes the form for two.
  const counts = [-1, 0, 1, 2.4, 3, 10, 11];
  expect(counts.map((count) => roundsCount(count, 'ar'))).toEqual([
    '0 جولة',
    '0 جولة',
    'جولة وحدة',
    'جولتين',
    '3 جولات',
    '10 جولات',
    '11 جولة',
  ]);
  expect(roundsCount(1, 'fr')).toBe('1 manche');
  expect(finishDate('2026-03-05T19:30:00.000Z', 'ar')).toMatch(/2026/);
  // Formatting an invalid date throws, so the first ten characters are returned.
  expect(finishDate('2026-13-05 at night', 'ar')).toBe('2026-13-05');
});
