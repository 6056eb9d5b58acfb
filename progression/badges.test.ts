/*
 * Checks how badges are mapped to pictures and states, and which of them are picked to be shown.
 * Each table row feeds one call to the functions under test. `badgeOf` supplies an unearned bronze
 * badge at 0 of 10, so a row spells out only the fields that decide its result.
 */
import type { ProgressionBadge } from '@/contracts/progression';

import { badgeState, emblemKey, focusBadge, shownBadges } from './badges';

// `attend` has three pictures, so legend (index 3) is cut to index 2, gold; `season` has two and
// ends at silver. `toString` exists on every object, so it falls back to `games` only because the
// lookup accepts own keys alone.
test.each([
  ['host', 'legend', 'host-legend'],
  ['attend', 'legend', 'attend-gold'],
  ['friends', 'gold', 'social-gold'],
  ['season', 'legend', 'season-silver'],
  ['toString', 'bronze', 'games-bronze'],
] as const)('a %s badge of tier %s shows %s', (family, tier, key) => {
  expect(emblemKey(family, tier)).toBe(key);
});

// The order of the checks matters: `earned` outweighs `needsData`, which in turn outweighs a
// progress of 3.
test.each([
  [{ earned: true, progress: null, needsData: 'places' }, 'earned'],
  [{ earned: false, progress: 3, needsData: null }, 'progress'],
  [{ earned: false, progress: 0, needsData: null }, 'locked'],
  [{ earned: false, progress: 3, needsData: 'places' }, 'untracked'],
  [{ earned: false, progress: null, needsData: null }, 'untracked'],
])('a badge with %p is "%s"', (badge, state) => expect(badgeState(badge)).toBe(state));

function badgeOf(id: string, change: Partial<ProgressionBadge> = {}): ProgressionBadge {
  return {
    id,
    family: 'games',
    tier: 'bronze',
    icon: '',
    earned: false,
    progress: 0,
    target: 10,
    needsData: null,
    ...change,
  };
}

const earned = { earned: true } as const;

// The shares are 9/50 = 0.18, 4/10 = 0.4 and 2/5 = 0.4. The tie goes to `b`, because sorting keeps
// the order of equals; `d` is left out as already earned.
test.each([
  ['none without badges', [], undefined],
  ['the first one if none is begun', [badgeOf('a'), badgeOf('b')], 'a'],
  [
    'the one closest to being earned, not the first or the highest count',
    [
      badgeOf('a', { progress: 9, target: 50 }),
      badgeOf('b', { progress: 4 }),
      badgeOf('c', { progress: 2, target: 5 }),
      badgeOf('d', { ...earned, progress: 10 }),
    ],
    'b',
  ],
])('the badge shown in detail: %s', (_, badges, id) => expect(focusBadge(badges)?.id).toBe(id));

// In the first row `four-weeks` and `tarneeb-player` give way to higher tiers of their groups. In
// the second all shares are 0, so the fixed order of first goals decides and `notebook` falls
// beyond the limit of three.
test.each([
  [
    'the highest earned, one of each group',
    [
      badgeOf('four-weeks', earned),
      badgeOf('tarneeb-player', { ...earned, tier: 'silver' }),
      badgeOf('tarneeb-master', { ...earned, tier: 'legend' }),
      badgeOf('twelve-weeks', { ...earned, tier: 'silver' }),
      badgeOf('wise', { progress: 9 }),
    ],
    ['tarneeb-master', 'twelve-weeks', 'wise'],
  ],
  [
    'those that a new player can earn soonest',
    [badgeOf('notebook'), badgeOf('xo-pro'), badgeOf('first-host'), badgeOf('first-attend')],
    ['first-attend', 'first-host', 'xo-pro'],
  ],
  ['none that the service cannot count yet', [badgeOf('actor', { needsData: 'who acted' })], []],
])('the badges on the first page: %s', (_, badges, ids) => {
  expect(shownBadges(badges).map(({ id }) => id)).toEqual(ids);
});
