/*
 * Draws the pages about levels and badges once for each state that they can be in, from data made
 * up here. The data is built in layers: a badge list feeds a new player, the new player is the
 * base of an advanced one, and `states` combines these with a board of friends. `LevelPages` then
 * hands each combination to `MePages`, with handlers that do nothing, so no service is asked.
 */
import { View } from 'react-native';

import { DEFAULT_PROFILE, type DeviceProfile } from '@/account/profile/device-profile';
import { BADGE_IDS } from '@/contracts/badge-ids';
import type { Locale } from '@/contracts/locales';
import type {
  ProgressionBadge,
  ProgressionBoard,
  ProgressionProfile,
} from '@/contracts/progression';
import { TIERS } from '@/progression/badges';
import type { ProgressionView } from '@/progression/level-keeper';
import { XpEarned } from '@/progression/local-xp/XpEarned';
import { MePages } from '@/progression/me/MeScreen';

import { SampleGroup } from './SampleGroup';

const nothing = () => undefined;

/** How many badges each family has, in the order of `BADGE_IDS`. */
const families = { host: 5, attend: 6, games: 15, online: 4, streak: 4, friends: 4, season: 5 };
/**
 * Handed out in turn by `index % 6` below. That divisor must change along with the length of this
 * list.
 */
const looks = ['tpl-nuvra', 'game-trix', 'bring-coffee', 'ui-calendar', 'game-xo', 'tpl-eid'];

/**
 * Repeats each family name as often as its count says, then numbers the resulting flat list. The
 * counts make 43 badges and must match `BADGE_IDS` in sum and order, or ids end up with the wrong
 * family. Badge 5, for example, is the first of "attend": it gets `TIERS[1]`, the icon "tpl-eid"
 * and, as 5 % 7 is 5, a progress of null. So null turns up at every seventh badge, and the others
 * start at 0.
 */
const newBadges: ProgressionBadge[] = Object.entries(families)
  .flatMap(([family, count]) =>
    Array.from({ length: count }, () => family as keyof typeof families),
  )
  .map((family, index) => ({
    id: BADGE_IDS[index],
    family,
    tier: TIERS[index % 4],
    icon: looks[index % 6],
    earned: false,
    progress: index % 7 === 5 ? null : 0,
    target: 10,
    needsData: null,
  }));

/**
 * The lowest values that a profile has here. It is also the base of `legend`, which takes over
 * what it does not replace, such as `calendar`.
 */
const newPlayer: ProgressionProfile = {
  totalXp: 0,
  level: 1,
  levelXp: 0,
  nextLevelXp: 100,
  streak: { weeks: 0, longest: 0, multiplier: 1 },
  counts: { hosted: 0, attended: 0, games: 0 },
  badges: newBadges,
  weeklyBoardOptOut: false,
  calendar: 'UTC-Monday',
};

/**
 * Large numbers test the width of the texts. Badges 0, 3, 6 and so on are earned, 15 of 43.
 * Progress is the last digit of the index, so badge 13 has 3 of 10, and the target is never
 * reached, not even by an earned badge. A null stays null, as for badge 12, which is earned as
 * well.
 */
const legend: ProgressionProfile = {
  ...newPlayer,
  totalXp: 23_120,
  level: 40,
  levelXp: 695,
  nextLevelXp: 1_075,
  streak: { weeks: 7, longest: 14, multiplier: 1.35 },
  counts: { hosted: 38, attended: 112, games: 1_284 },
  badges: newBadges.map((badge, index) => ({
    ...badge,
    earned: index % 3 === 0,
    progress: badge.progress === null ? null : index % 10,
  })),
};

/**
 * Name, avatar, XP and level, with the awkward cases among them: an empty name without an avatar,
 * a tie at 1,240, a very long name and a week without XP. The rows already stand in descending
 * order of XP, and nothing here sorts them. `as const` keeps each row a tuple, so that its parts
 * have their own types below.
 */
const friends = [
  ['سمر', 3, 1_240, 31],
  ['', null, 1_240, 12],
  ['Jean-Baptiste de la Rochefoucauld', 8, 860, 22],
  ['ريما', 17, 640, 40],
  ['Omar', 20, 0, 3],
] as const;

/**
 * Has the length of a UUID only for a single digit, so for at most ten entries.
 */
const entryId = (index: number) => `00000000-0000-4000-8000-00000000000${index}`;

/**
 * Milliseconds: 24 × 60 × 60 × 1,000.
 */
const day = 86_400_000;
/**
 * Seven days around the moment when the module loads, four behind and three ahead, less a
 * millisecond so that the end still belongs to the week. Being relative to now, the week is always
 * a running one, whatever the date.
 */
const week = {
  weekStartsAt: new Date(Date.now() - 4 * day).toISOString(),
  weekEndsAt: new Date(Date.now() + 3 * day - 1).toISOString(),
};

/**
 * The viewer's own entry is recognised by level 40, so just one friend may have that level.
 */
const board: ProgressionBoard = {
  ...week,
  optedOut: false,
  entries: friends.map(([name, avatarId, xp, level], index) => ({
    id: entryId(index),
    name,
    avatarId,
    xp,
    level,
    self: level === 40,
  })),
};

/**
 * The base for each state below, which replaces what differs. On its own it is "ready" but has
 * neither profile nor board.
 */
const view: ProgressionView = {
  state: 'ready',
  profile: null,
  board: null,
  saving: false,
  retry: nothing,
  setOptOut: nothing,
};

const nobody = DEFAULT_PROFILE;
const rima: DeviceProfile = { name: 'ريما', avatar: 16, ring: '#B48CFF' };

/**
 * Each key is the heading, the React key and the `testID` of its sample, so renaming one also
 * changes what a test looks for. "Service unreachable" and "Reload failed" are both errors, but
 * the second still has a profile from before. "Hidden from friends" leaves the viewer out of the
 * board, which takes it from five entries to four.
 */
const states: Record<string, { me: DeviceProfile; data: ProgressionView }> = {
  'Signed out': { me: nobody, data: { ...view, state: 'signIn' } },
  Loading: { me: rima, data: { ...view, state: 'loading' } },
  'New player': {
    me: rima,
    data: { ...view, profile: newPlayer, board: { ...week, optedOut: false, entries: [] } },
  },
  'Level 40': { me: rima, data: { ...view, profile: legend, board } },
  'Hidden from friends': {
    me: rima,
    data: {
      ...view,
      profile: { ...legend, level: 19, weeklyBoardOptOut: true },
      board: { ...board, optedOut: true, entries: board.entries.filter(({ self }) => !self) },
    },
  },
  'Service unreachable': { me: rima, data: { ...view, state: 'error' } },
  'Levels unavailable': { me: rima, data: { ...view, state: 'unavailable' } },
  'Reload failed': { me: rima, data: { ...view, profile: newPlayer, state: 'error' } },
};

/** The "Me" tab in its different states, with the pages that it leads to. */
export function LevelPages({ lang }: { lang: Locale }) {
  // The two results show XP that was added, and none because the cap was reached.
  return (
    <>
      <SampleGroup name="What a game earned">
        <XpEarned lang={lang} result={{ amount: 20, capped: false }} />
        <XpEarned lang={lang} result={{ amount: 0, capped: true }} />
      </SampleGroup>
      {Object.entries(states).map(([name, { me, data }]) => (
        <View key={name} testID={name}>
          <SampleGroup name={name}>
            <MePages data={data} lang={lang} me={me} onSignIn={nothing} settings={null} />
          </SampleGroup>
        </View>
      ))}
    </>
  );
}
