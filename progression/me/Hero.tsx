/*
 * Draws the card at the top of the level page: the player's face, the name or a prompt to set one,
 * and the XP progress. Face and name come from the device profile and can be shown at once, while
 * level, title and XP wait for the progression profile. Once that is there, a second component
 * derives the numbers for the bar, its spoken label and the caption from a single calculation, so
 * they agree.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import type { DeviceProfile } from '@/account/profile/device-profile';
import type { Locale } from '@/contracts/locales';
import type { ProgressionProfile } from '@/contracts/progression';
import { ui } from '@/packages/ui/kit';
import { formatNumber } from '@/packages/ui/numbers';
import { Press } from '@/packages/ui/Press';
import { fillPlain, isRtl, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { isolate } from '@/progression/isolate';
import { HeroGlow, TitleChip, XpBar } from '@/progression/kit/kit';
import { C, FONT, levelStyles } from '@/progression/kit/looks';
import { Medallion } from '@/progression/kit/Medallion';
import { useLevelColumn } from '@/progression/kit/use-level-column';
import { levelWords } from '@/progression/level-copy';
import type { ProgressionView } from '@/progression/level-keeper';
import { levelProgress, nextTitle } from '@/progression/levels';
import { levelTitle, progressionWords } from '@/progression/words';

import { SpreadRow } from './SpreadRow';

type HeroProps = {
  lang: Locale;
  me: DeviceProfile;
  /**
   * A profile takes precedence over `state`: if both an error and a profile are present, the level
   * is still shown. `state` is read only without a profile, and only for the loading text.
   */
  data: Pick<ProgressionView, 'state' | 'profile'>;
  onSettings: () => void;
};

/** Shows the player's face and level, and how much XP is missing for the next level. */
export function Hero({ lang, me, data, onSettings }: HeroProps) {
  const rtl = isRtl(lang);
  const words = levelWords(lang);
  const { state, profile } = data;
  // 35% of the column, held between 92 and 122. A column of 300 gives 105; one of 360 would give
  // 126 and is cut to 122.
  const size = Math.round(Math.max(92, Math.min(122, useLevelColumn() * 0.35)));
  return (
    <View style={styles.hero}>
      <LinearGradient colors={['#131736A1', '#12163AF2']} style={StyleSheet.absoluteFill} />
      <HeroGlow />
      <Press role="button" aria-label={words.settings} onPress={onSettings}>
        <Medallion
          avatar={me.avatar}
          level={profile?.level}
          name={me.name}
          ring={me.ring}
          rtl={rtl}
          size={size}
        />
      </Press>
      {me.name ? (
        <Text adjustsFontSizeToFit minimumFontScale={0.7} numberOfLines={1} style={styles.name}>
          {me.name}
        </Text>
      ) : (
        <Press
          role="button"
          hitSlop={10}
          onPress={onSettings}
          style={[ui.frameless, styles.setName]}
        >
          <Text style={styles.setNameText}>{words.setName}</Text>
        </Press>
      )}
      {profile ? (
        <>
          <TitleChip text={levelTitle(profile.level, lang)} />
          <LevelXp lang={lang} profile={profile} />
        </>
      ) : (
        state === 'loading' && (
          <Text style={[levelStyles.tiny, styles.centred]}>{progressionWords(lang).loading}</Text>
        )
      )}
    </View>
  );
}

/**
 * Needs a loaded profile, which the caller checks. With 120 of 175 XP at level 4, 55 remain, and
 * the caption starts with "55 XP to level 5".
 */
function LevelXp({ lang, profile }: { lang: Locale; profile: ProgressionProfile }) {
  const rtl = isRtl(lang);
  const words = levelWords(lang);
  const { level, next, have, need, remaining, fraction } = levelProgress(profile);
  const number = (value: number) => formatNumber(lang, value);
  const apart = (value: string | number) => isolate(value, rtl);

  // Can come back empty, when no further title lies ahead; the caption then has only its first
  // part. The title's level is not always the next level, so the text names it.
  const title = nextTitle(level);
  const titleAt =
    title &&
    fillPlain(words.titleAt, { title: levelTitle(title.level, lang), level: apart(title.level) });
  // The replacement runs after the words are filled in, so it covers the spaces of the phrase as
  // well as those of the title. The separator is added later with ordinary spaces, which leaves a
  // place for the line to break between the two parts.
  const caption = [
    fillPlain(words.toNext, { xp: apart(`${number(remaining)} XP`), level: apart(next) }),
    // Non-breaking spaces, and word joiners after hyphens, keep the title on one line.
    ...(titleAt ? [titleAt.replaceAll(' ', '\u00A0').replaceAll('-', '-\u2060')] : []),
  ].join(' · ');
  // Read aloud and not drawn, so the numbers go in without `isolate`. It adds the total XP, which
  // the card doesn't show elsewhere. The `aria-value` props below take the plain numbers, as
  // formatted text such as "1,520" would not do there.
  const label = fillPlain(words.xpLabel, {
    level,
    have: number(have),
    need: number(need),
    total: number(profile.totalXp),
  });

  return (
    <View style={styles.xp}>
      <SpreadRow lang={lang}>
        <Text style={[levelStyles.tiny, textStyle(lang)]}>
          {fillPlain(words.level, { n: apart(level) })}
        </Text>
        <Text style={[levelStyles.tiny, textStyle(lang)]}>
          <Text style={levelStyles.gold}>{apart(number(have))}</Text>
          <Text style={textStyle(lang)}>{` / ${apart(`${number(need)} XP`)}`}</Text>
        </Text>
      </SpreadRow>
      <View
        accessible
        aria-label={label}
        aria-valuemax={need}
        aria-valuemin={0}
        aria-valuenow={have}
        role="progressbar"
      >
        <XpBar fraction={fraction} rtl={rtl} />
      </View>
      <Text style={[levelStyles.tiny, styles.centred]}>{caption}</Text>
    </View>
  );
}

/**
 * `overflow` cuts the gradient and the glow, which lie behind the content, to the rounded corners.
 * `xp` needs its full width because the card centres its children, which would otherwise shrink to
 * their content. The `maxWidth` of `name` gives the text a limit to shrink against: a long name
 * goes from 26 down to 70%, about 18, and is then cut off.
 */
const styles = StyleSheet.create({
  hero: {
    alignItems: 'center',
    gap: 6,
    paddingTop: 18,
    paddingHorizontal: 16,
    paddingBottom: 14,
    borderRadius: 26,
    borderWidth: 1,
    borderColor: '#FFFFFF26',
    boxShadow: '0 16px 34px #00000055',
    overflow: 'hidden',
  },
  name: {
    maxWidth: '100%',
    marginTop: 4,
    fontFamily: FONT.display,
    fontSize: 26,
    lineHeight: 38,
    color: C.cream,
    textAlign: 'center',
  },
  setName: { minHeight: 44, justifyContent: 'center' },
  setNameText: {
    fontFamily: FONT.semi,
    fontSize: 18,
    lineHeight: 28,
    color: C.mint,
    textAlign: 'center',
  },
  xp: { width: '100%', gap: 5, marginTop: 6 },
  centred: { color: C.muted, textAlign: 'center' },
});
