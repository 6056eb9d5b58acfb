/*
 * Checks the limits of three progression records: a player's profile, the weekly board and the
 * report of a game on one phone. Each test builds one record and passes it to `expectRefusals`
 * with pairs of a path and a wrong value for it.
 */
import { progressionBoard, progressionLocalGame, progressionProfile } from './progression';
import { expectRefusals } from './test-records';

const id = '11111111-1111-4111-8111-111111111111';
const time = '2026-05-01T20:15:00.000Z';

const badge = {
  id: 'host-1',
  family: 'host',
  tier: 'bronze',
  icon: 'lantern',
  earned: false,
  progress: null,
  target: 1,
  needsData: null,
};

test('a player’s profile with a wrong value is refused', () => {
  const profile = {
    totalXp: 0,
    level: 1,
    levelXp: 0,
    nextLevelXp: 100,
    streak: { weeks: 0, longest: 4, multiplier: 1.5 },
    counts: { hosted: 0, attended: 2, games: 31 },
    badges: Array(43).fill(badge),
    weeklyBoardOptOut: false,
    calendar: 'UTC-Monday',
  };
  // A profile has exactly 43 badges, so one fewer or one more is refused, and index 42 is the
  // last. The multiplier ranges from 1 to 1.5, the value used above.
  expectRefusals(progressionProfile, profile, [
    ['badges', Array(42).fill(badge)],
    ['badges', Array(44).fill(badge)],
    ['badges.42.target', 0],
    ['badges.0.progress', -1],
    ['streak.multiplier', 0.9],
    ['streak.multiplier', 1.6],
    ['calendar', 'UTC-Sunday'],
    ['totalXp', 0.5],
    ['nextLevelXp', 0],
  ]);
});

test('a weekly board with a wrong value is refused', () => {
  const entry = { id, name: 'سلمى', avatarId: null, xp: 0, level: 1, self: true };
  const board = { weekStartsAt: time, weekEndsAt: time, optedOut: false, entries: [entry] };
  // The limits are 100 entries and 40 characters for a name. The end of the week needs a time, not
  // just a date.
  expectRefusals(progressionBoard, board, [
    ['entries', Array(101).fill(entry)],
    ['entries.0.name', 'س'.repeat(41)],
    ['entries.0.avatarId', 43],
    ['weekEndsAt', '2026-05-01'],
  ]);
});

test('a game on one phone can only be reported if it is one that earns XP', () => {
  const report = { gameId: id, game: 'tawla', startedAt: time, occurredAt: time };
  expectRefusals(progressionLocalGame, report, [
    ['game', 'tarneeb'],
    ['gameId', 'tawla-1'],
    ['occurredAt', undefined],
  ]);
  // The report is a strict object, so an additional field such as a score is refused rather than
  // ignored.
  expect(progressionLocalGame.safeParse({ ...report, score: 3 }).success).toBe(false);
});
