import { badgeState, emblemKey } from './badges';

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
