/*
 * Lays out the start page of the tab from the current progression data. The title bar and the hero
 * are there in every state; what follows depends on whether a profile is present. With one come
 * the cards and the links to the other pages, plus an error with a retry if the latest state is a
 * failure. Without one, a single switch over the state picks the message and the action to offer.
 * Navigation is left to the callbacks.
 */
import { StyleSheet, View } from 'react-native';

import type { DeviceProfile } from '@/account/profile/device-profile';
import type { Locale } from '@/contracts/locales';
import type { ProgressionBadge } from '@/contracts/progression';
import { Action, ui } from '@/packages/ui/kit';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { Press } from '@/packages/ui/Press';
import { fillPlain, isRtl, labelFit, lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { badgeCount, shownBadges } from '@/progression/badges';
import { isolate } from '@/progression/isolate';
import { BadgeEmblem } from '@/progression/kit/BadgeEmblem';
import { GearGlyph, GhostButton, IconButton, LevelCard, PageBar } from '@/progression/kit/kit';
import { C, FONT, levelStyles } from '@/progression/kit/looks';
import { useLevelColumn } from '@/progression/kit/use-level-column';
import { levelWords } from '@/progression/level-copy';
import type { ProgressionView } from '@/progression/level-keeper';
import { badgeName, progressionWords } from '@/progression/words';

import { badgeStatus } from './badge-status';
import { Hero } from './Hero';
import { Counts, Streak, Week } from './home-cards';
import { SpreadRow } from './SpreadRow';

type LevelHomeProps = {
  lang: Locale;
  me: DeviceProfile;
  /**
   * `profile` and `state` are separate questions: a profile can be present while the state is
   * 'error'. The page then keeps its cards and adds the failure below them.
   */
  data: ProgressionView;
  onSettings: () => void;
  onBadges: () => void;
  onTrack: () => void;
  onFriends: () => void;
  /**
   * Optional: without it, the request to sign in is shown as text with no button.
   */
  onSignIn?: () => void;
};

/** The first page of the "Me" tab. */
export function LevelHome({
  lang,
  me,
  data,
  onSettings,
  onBadges,
  onTrack,
  onFriends,
  onSignIn,
}: LevelHomeProps) {
  const words = levelWords(lang);
  const { state, profile, board, retry } = data;
  return (
    <View style={styles.page}>
      <PageBar
        end={
          <IconButton label={words.settings} onPress={onSettings}>
            <GearGlyph />
          </IconButton>
        }
        lang={lang}
        large
        title={words.me}
      />
      <Hero data={data} lang={lang} me={me} onSettings={onSettings} />
      {profile ? (
        <>
          <Counts lang={lang} profile={profile} />
          <Streak lang={lang} weeks={profile.streak.weeks} />
          <MyBadges badges={profile.badges} lang={lang} onBadges={onBadges} />
          <Week board={board} lang={lang} profile={profile} />
          <View style={[styles.links, lineStyle(lang)]}>
            <GhostButton label={words.track} onPress={onTrack} />
            <GhostButton label={words.friends} onPress={onFriends} />
          </View>
          {state === 'error' && (
            <View style={styles.failure}>
              <Failure lang={lang} retry={retry} />
            </View>
          )}
        </>
      ) : (
        <WithoutLevel lang={lang} onSignIn={onSignIn} retry={retry} state={state} />
      )}
    </View>
  );
}

type MyBadgesProps = { lang: Locale; badges: ProgressionBadge[]; onBadges: () => void };

/**
 * A preview of the badges. The emblems here can't be pressed; the only way on is the button in the
 * heading, which also carries the counts over all badges, not just those previewed.
 */
function MyBadges({ lang, badges, onBadges }: MyBadgesProps) {
  const rtl = isRtl(lang);
  const words = levelWords(lang);
  const { earned, total } = badgeCount(badges);
  const all = fillPlain(words.allBadges, {
    earned: isolate(earned, rtl),
    total: isolate(total, rtl),
  });
  // Sized for three emblems side by side: the column less 28, divided by three, less 18 for the
  // space around each, and held between 62 and 80. A column of 300 gives 73; one of 360 would give
  // 93 and is cut to 80.
  const size = Math.round(Math.max(62, Math.min(80, (useLevelColumn() - 28) / 3 - 18)));
  return (
    <LevelCard>
      <SpreadRow lang={lang}>
        <Text style={[levelStyles.h2, textStyle(lang)]}>{words.myBadges}</Text>
        <Press role="button" onPress={onBadges} style={[ui.frameless, styles.allBadges]}>
          <Text style={[levelStyles.link, textStyle(lang)]}>{`${all} ${rtl ? '←' : '→'}`}</Text>
        </Press>
      </SpreadRow>
      <View style={[styles.badges, lineStyle(lang)]}>
        {shownBadges(badges).map((badge) => {
          // Used for the visible text and for the label. The view around the emblem is one
          // accessible image, so a screen reader announces name and status together and doesn't
          // stop at each part.
          const name = badgeName(badge.id, lang);
          return (
            <View
              accessible
              aria-label={`${name} · ${badgeStatus(badge, lang)}`}
              key={badge.id}
              role="img"
              style={styles.badge}
            >
              <BadgeEmblem badge={badge} size={size} />
              <Text {...labelFit(name)} style={styles.badgeName}>
                {name}
              </Text>
            </View>
          );
        })}
      </View>
    </LevelCard>
  );
}

type FailureProps = { lang: Locale; retry: () => void };

/**
 * Returns a fragment, so the space between message and button has to come from the parent: a
 * `LevelCard` when there is no profile, the `failure` style when there is one. The live region is
 * marked urgent so that the error is announced when it appears, without the user moving to it.
 */
function Failure({ lang, retry }: FailureProps) {
  const words = progressionWords(lang);
  return (
    <>
      <LiveRegion urgent>
        <Text style={[levelStyles.small, textStyle(lang)]}>{words.error}</Text>
      </LiveRegion>
      <Action lang={lang} onPress={retry} secondary>
        {words.retry}
      </Action>
    </>
  );
}

/**
 * Takes `retry` even though only the error case uses it; the caller passes on the same values
 * whatever the state.
 */
type WithoutLevelProps = FailureProps & Pick<ProgressionView, 'state'> & { onSignIn?: () => void };

function WithoutLevel({ lang, state, retry, onSignIn }: WithoutLevelProps) {
  const words = progressionWords(lang);
  switch (state) {
    // Retrying would not help here, so the action offered is signing in.
    case 'signIn':
      return (
        <LevelCard>
          <Text style={[levelStyles.small, styles.prompt, textStyle(lang)]}>{words.signIn}</Text>
          {onSignIn && (
            <Action lang={lang} onPress={onSignIn}>
              {levelWords(lang).signInAction}
            </Action>
          )}
        </LevelCard>
      );
    case 'error':
      return (
        <LevelCard>
          <Failure lang={lang} retry={retry} />
        </LevelCard>
      );
    // Offers no action, unlike the two cases above.
    case 'unavailable':
      return (
        <LevelCard>
          <Text style={[levelStyles.small, textStyle(lang)]}>{words.unavailable}</Text>
        </LevelCard>
      );
    // Covers 'loading', for which the hero already prints its own text; a second message here
    // would repeat it.
    default:
      return null;
  }
}

/**
 * `allBadges` counts in the heading row as 44 - 2 × 11 = 22 high, while the full 44 can be
 * pressed. The `flex: 1` of `badge` gives the previewed badges equal widths, whatever the length
 * of their names.
 */
const styles = StyleSheet.create({
  page: { gap: 12 },
  links: { gap: 8 },
  failure: { gap: 8 },
  prompt: { color: C.cream },
  // High enough for a finger. The negative margins keep it from moving the heading beside it.
  allBadges: { minHeight: 44, justifyContent: 'center', marginVertical: -11 },
  badges: { gap: 6, paddingBottom: 4 },
  badge: { flex: 1, alignItems: 'center', gap: 6 },
  badgeName: {
    marginTop: 4,
    fontFamily: FONT.semi,
    fontSize: 12,
    lineHeight: 17,
    color: C.cream,
    textAlign: 'center',
  },
});
