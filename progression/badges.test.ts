import type { ProgressionBadge } from '@/contracts/progression';

import { badgeState, emblemKey, focusBadge, shownBadges } from './badges';

test.each([
  ['host', 'legend', 'host-legend'],
  ['attend', 'legend', 'attend-gold'],
  ['friends', 'gold', 'social-gold'],
  ['season', 'legend', 'season-silver'],
  ['toString', 'bronze', 'games-bronze'],
] as const)('a %s badge of tier %s shows %s', (family, tier, key) => {
  expect(emblemKey(family, tier)).toBe(key);
});

test.each([
  [{ earned: true, progress: null, needsData: 'places' }, 'earned'],
  [{ earned: false, progress: 3, needsData: null }, 'progress'],
  [{ earned: false, progress: 0, needsData: null }, 'locked'],
  [{ earned: false, progress: 3, needsData: 'places' }, 'untracked'],
  [{ earned: false, progress: null, needsData: null }, 'untracked'],
])('%p is %s', (badge, state) => expect(badgeState(badge)).toBe(state));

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

test.each([
  ['nothing', [], undefined],
  ['nothing begun', [badgeOf('a'), badgeOf('b')], 'a'],
  [
    'the nearest, not the first or the highest count',
    [
      badgeOf('a', { progress: 9, target: 50 }),
      badgeOf('b', { progress: 4 }),
      badgeOf('c', { progress: 2, target: 5 }),
      badgeOf('d', { ...earned, progress: 10 }),
    ],
    'b',
  ],
])('in detail: %s', (_, badges, id) => expect(focusBadge(badges)?.id).toBe(id));

test.each([
  [
    'the highest earned, each story once',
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
    'what a new player can earn soonest',
    [badgeOf('notebook'), badgeOf('xo-pro'), badgeOf('first-host'), badgeOf('first-attend')],
    ['first-attend', 'first-host', 'xo-pro'],
  ],
  ['nothing that is not counted', [badgeOf('actor', { needsData: 'who acted' })], []],
])('on the first page: %s', (_, badges, ids) => {
  expect(shownBadges(badges).map(({ id }) => id)).toEqual(ids);
});
