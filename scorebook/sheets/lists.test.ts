/*
 * Tests the lists of open and recent games, the line of the day and the display of stored times.
 * Sheets are built by playing rounds through the engine's helpers, so the expected places and
 * totals come from the real rules. Sides are compared as short texts, which checks their order,
 * score and winners at once.
 */
import type { GameResult } from '@/contracts/results';
import type { RoundInput } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { scoreSheetResult } from '@/scorebook/engine/storage/result';
import { after, newSheet, played } from '@/scorebook/engine/test-sheets';

import { openGames } from './open-games';
import { penLine } from './pen-line';
import { recentSheets } from './recent-sheets';
import type { SheetSide } from './side';
import { lastSavedTime } from './times';

/**
 * Builds a round of freely entered points, one number for each side in order.
 */
const free = (...points: number[]): RoundInput => ({ kind: 'free', facts: { points } });
/**
 * Writes a side as "Basel 9*", where the star marks first place.
 */
const brief = (sides: SheetSide[]) =>
  sides.map(({ label, score, won }) => `${label} ${score}${won ? '*' : ''}`);

test('open games show who leads by the rules of the game', () => {
  const label = ({ game }: ScoreSheet, team: number) => `${game} ${team}`;
  const other = newSheet('other', { players: 3 });
  const lowest = newSheet('other', { players: 3, rules: { lowerWins: true } });
  const teams = newSheet('tarneeb');
  const allPassed = after(teams, { type: 'redeal', id: 'r', reason: 'allPass' });
  // Two players with 9 share the lead and keep their seat order. With lowerWins, 5 comes first
  // although 9 still sorts before 7 among the rest. After a mere redeal the score is 0 to 0 and
  // nobody leads.
  const cases: [ScoreSheet, string[]][] = [
    [played(other, free(5, 9, 9)), ['Basel 9*', 'Carla 9*', 'Amal 5']],
    [played(lowest, free(5, 9, 7)), ['Amal 5*', 'Basel 9', 'Carla 7']],
    [allPassed, ['tarneeb 0 0', 'tarneeb 1 0']],
  ];
  for (const [sheet, sides] of cases) {
    expect(brief(openGames([sheet], label)[0].sides)).toEqual(sides);
  }

  // Of the four sheets below, the confirmed one is dropped, and the one whose time cannot be read
  // counts as oldest and goes last.
  const ended = after(played(other, free(1, 2, 3)), { type: 'endEarly' });
  const rows = openGames(
    [
      { ...other, updatedAt: 'long ago' },
      { ...ended, updatedAt: '2026-05-02T20:00:00.000Z' },
      after(ended, { type: 'confirm' }),
      { ...teams, updatedAt: '2026-05-03T20:00:00.000Z' },
    ],
    label,
  );
  expect(rows.map(({ game, status, rounds }) => [game, status, rounds])).toEqual([
    ['tarneeb', 'playing', 0],
    ['other', 'ended', 1],
    ['other', 'playing', 0],
  ]);
});

test('a finished game in teams marks its winners, though the others have more points together', () => {
  let sheet = newSheet('fortyone');
  // In each deal one seat bids 7 and the others 2, and all take what they bid. The expected totals
  // follow if a 7 brings 14 points and a 2 brings 2: seats 0 and 2 have 50 + 14 = 64, seats 1 and
  // 3 have 38 + 38 = 76.
  const deals = [1, 1, 3, 3, 0, 0, 0].map((best) =>
    [0, 1, 2, 3].map((seat) => (seat === best ? 7 : 2)),
  );
  for (const bids of deals) {
    sheet = played(after(sheet, { type: 'bids', bids }), {
      kind: 'fortyone',
      facts: { taken: bids },
    });
  }
  const [{ status, sides }] = openGames([sheet], (_, team) => `team ${team}`);
  expect([status, brief(sides)]).toEqual(['ended', ['team 0 64*', 'team 1 76']]);
});

test('recent games are the last score sheets of the history', () => {
  const join = (names: string[]) => names.join('+');
  // Ends the sheet early to get a result, then sets the finishing time by hand so that the test
  // controls the order.
  const finished = (sheet: ScoreSheet, finishedAt: string): GameResult => ({
    ...scoreSheetResult(after(sheet, { type: 'endEarly' }), { lang: 'en' })!,
    finishedAt,
  });
  const solo = finished(played(newSheet('other', { players: 2 }), free(3, 8)), '2026-05-01');
  const teams = finished(
    played(newSheet('other', { mode: 'teams' }), free(3, 8)),
    '2026-05-04T00:00:00Z',
  );
  // Without stored team names, the label has to come from the join function.
  const nameless = { ...teams, table: { ...teams.table!, teamNames: undefined } };
  // The domino entry is left out because of its game, although it is among the newest. Four
  // remain, and the default count of three drops the one of 1 May.
  const rows = recentSheets(
    [
      solo,
      { ...teams, game: 'domino' },
      { ...solo, finishedAt: '2026-05-02T00:00:00Z' },
      { ...nameless, finishedAt: '2026-05-03T00:00:00Z' },
      teams,
    ],
    join,
  );
  expect(rows.map(({ sides, endedEarly }) => [brief(sides), endedEarly])).toEqual([
    [['Basel & Dana 8*', 'Amal & Carla 3'], true],
    [['Basel+Dana 8*', 'Amal+Carla 3'], true],
    [['Basel 8*', 'Amal 3'], true],
  ]);
});

test("the line of the day changes at midnight in the phone's time zone", () => {
  const lines = ['a', 'b', 'c', 'd'];
  const at = (...parts: [number, number, number, number, number]) =>
    penLine(lines, new Date(...parts));
  expect([at(2024, 11, 31, 0, 0), at(2024, 11, 31, 23, 59), at(2025, 0, 1, 0, 0)]).toEqual([
    'a',
    'a',
    'b',
  ]);
  // The day before 1970 has number -1, and at(-1) picks the last line. With an empty list the
  // remainder is NaN, which at() reads as 0, so nothing is found and the fallback applies.
  expect(at(1969, 11, 31, 12, 0)).toBe('d');
  expect(penLine([], new Date())).toBe('');
});

test('a time of today is shown without its date', () => {
  // Both times are built from local parts, so the expected clock holds in any time zone.
  const now = new Date(2026, 4, 2, 22, 0);
  const saved = (...parts: [number, number, number, number, number]) =>
    lastSavedTime(new Date(...parts).toISOString(), now, 'de');
  expect(saved(2026, 4, 2, 9, 5)).toBe('09:05');
  expect(saved(2026, 4, 1, 21, 30)).toMatch(/^1\. Mai.* 21:30$/);
  // There is no day 99, so formatting throws and the stored text itself is cut to date and time.
  expect(lastSavedTime('2026-05-99T10:00:00Z', now, 'ar')).toBe('2026-05-99 10:00');
});
