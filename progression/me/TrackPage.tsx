/*
 * Shows the player's progress to the next level, and below it the track of titles as a column of
 * steps. `levelProgress` turns the profile into the numbers of the card at the top, and
 * `titleTrack` turns the level into steps that are `done`, `next` or `later`. That state drives
 * the rest: it picks the colours from `looks`, the words from `statusOf` and the colour of the
 * line in `Rail`. `Rail` gets the whole list rather than one step, because its line also depends
 * on the step that follows.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Image, StyleSheet, View } from 'react-native';

import type { DeviceProfile } from '@/account/profile/device-profile';
import type { Locale } from '@/contracts/locales';
import type { ProgressionProfile } from '@/contracts/progression';
import { formatNumber } from '@/packages/ui/numbers';
import { hues } from '@/packages/ui/palette';
import { icons, type IconName } from '@/packages/ui/pictures';
import { fillPlain, isRtl, lineStyle, nameFit, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { isolate } from '@/progression/isolate';
import { Face } from '@/progression/kit/Face';
import { LevelCard, PageBar, XpBar } from '@/progression/kit/kit';
import { C, FONT, levelStyles } from '@/progression/kit/looks';
import { levelWords } from '@/progression/level-copy';
import { levelProgress, titleTrack } from '@/progression/levels';
import { levelTitle, progressionWords } from '@/progression/words';

import { SpreadRow } from './SpreadRow';

/**
 * Looked up by the `key` of a step, so each key that `titleTrack` returns needs an icon here.
 */
const stepIcons = {
  guest: 'ui-pin',
  owl: 'ui-timer',
  regular: 'tpl-nuvra',
  pillar: 'ui-people',
  legend: 'ui-trophy',
} as const;

/**
 * Shared by the dots of reached steps and the level in the name plate, so that both look alike.
 */
const gold = [C.goldHi, C.gold, '#E5A91E'] as const;
/**
 * For text on the gold gradient, where the cream used elsewhere would be hard to read.
 */
const darkInk = '#3A2600';
/**
 * The line beside a step that has not been reached.
 */
const navy = '#343E88';
/**
 * Reached and later steps have the same card. What tells them apart is the dot, and the opacity
 * that `styles.later` adds.
 */
const night = { card: ['#2A3278', hues.dusk], border: '#FFFFFF22' } as const;

/**
 * Keyed by the state of a step. The page reads `card` and `border`, and `Rail` reads `dot`,
 * `dotBorder` and `ink`. The dot of a later step is plain, but its colour is given twice because a
 * gradient needs at least two.
 */
const looks = {
  done: { dot: gold, dotBorder: C.goldHi, ink: darkInk, ...night },
  next: {
    dot: [C.coralHi, C.coral, '#EE3F31'],
    dotBorder: '#FFB8AD',
    ink: C.cream,
    card: ['#5A2A4E', '#2A1E4A'],
    border: C.coralHi,
  },
  later: { dot: ['#252B66', '#252B66'], dotBorder: '#FFFFFF33', ink: C.cream, ...night },
} as const;

/**
 * Only three numbers of the profile are needed, so a caller can show the page without badges,
 * counts or a streak.
 */
type TrackPageProps = {
  lang: Locale;
  profile: Pick<ProgressionProfile, 'level' | 'levelXp' | 'nextLevelXp'>;
  me: DeviceProfile;
  onBack: () => void;
};

/** Shows the titles that the player has reached, and those still to come. */
export function TrackPage({ lang, profile, me, onBack }: TrackPageProps) {
  const rtl = isRtl(lang);
  const words = levelWords(lang);
  const { level, next, have, need, remaining, fraction } = levelProgress(profile);
  // Numbers go through this before they enter a sentence, so that their parts keep their order in
  // text that runs from right to left.
  const apart = (value: string | number) => isolate(value, rtl);
  const steps = titleTrack(level);

  // The words below a title. The order of the checks matters: reached steps leave first, so the
  // other two lines only deal with steps still to come.
  const statusOf = (step: (typeof steps)[number]) => {
    if (step.state === 'done') return words.trackDone;
    // `remaining` counts only as far as the next level, so it would mislead on a step further
    // away, which names its level instead. With `next` at 3, the step of level 5 shows that level;
    // once `next` is 5, the same step shows the XP still missing.
    if (step.level !== next) return fillPlain(words.trackAt, { n: apart(step.level) });
    return fillPlain(words.trackNow, { xp: apart(`${formatNumber(lang, remaining)} XP`) });
  };

  return (
    <View style={styles.page}>
      <PageBar
        end={<NamePlate lang={lang} level={level} me={me} />}
        lang={lang}
        onBack={onBack}
        title={words.track}
      />
      <LevelCard style={styles.xp}>
        <SpreadRow lang={lang}>
          <Text style={[levelStyles.h2, textStyle(lang)]}>
            {fillPlain(words.trackRange, { level: apart(level), next: apart(next) })}
          </Text>
          <Text style={[levelStyles.tiny, textStyle(lang)]}>
            <Text style={levelStyles.gold}>{apart(formatNumber(lang, have))}</Text>
            <Text style={textStyle(lang)}>{` / ${apart(formatNumber(lang, need))}`}</Text>
          </Text>
        </SpreadRow>
        <XpBar fraction={fraction} rtl={rtl} />
      </LevelCard>
      <View style={styles.steps}>
        {steps.map((step, index) => {
          // The gradient is a layer of its own behind the content, as a border and a shadow belong
          // to the view around it.
          const { card, border } = looks[step.state];
          return (
            <View key={step.key} style={[styles.step, lineStyle(lang)]}>
              <Rail index={index} steps={steps} />
              <View
                needsOffscreenAlphaCompositing
                style={[
                  styles.card,
                  { borderColor: border },
                  step.state === 'next' && styles.glow,
                  step.state === 'later' && styles.later,
                ]}
              >
                <LinearGradient colors={card} style={styles.cardGround} />
                <TrackNodeBody
                  icon={stepIcons[step.key]}
                  lang={lang}
                  status={statusOf(step)}
                  title={fillPlain(words.trackTitle, { title: levelTitle(step.level, lang) })}
                />
              </View>
            </View>
          );
        })}
      </View>
      <Text style={[levelStyles.small, textStyle(lang)]}>{words.trackNote}</Text>
      <Text style={[levelStyles.tiny, textStyle(lang)]}>{progressionWords(lang).notForSale}</Text>
    </View>
  );
}

/**
 * An empty name is left out together with its gap, and the face and the level remain. A long name
 * is the part that shrinks, since the plate is at most 150 wide.
 */
function NamePlate({ lang, me, level }: { lang: Locale; me: DeviceProfile; level: number }) {
  return (
    <View style={[styles.plate, lineStyle(lang)]}>
      <Face avatar={me.avatar} name={me.name} ring={me.ring} size={28} />
      {me.name !== '' && (
        <Text {...nameFit} style={styles.plateName}>
          {me.name}
        </Text>
      )}
      <LinearGradient colors={gold} style={styles.plateLevel}>
        <Text style={styles.plateLevelText}>{level}</Text>
      </LinearGradient>
    </View>
  );
}

/** A dot with the level of the step, and the line that connects it to its neighbours. */
function Rail({ steps, index }: { steps: ReturnType<typeof titleTrack>; index: number }) {
  const { level, state } = steps[index];
  const { dot, dotBorder, ink } = looks[state];
  const last = index === steps.length - 1;
  // A line is gold between two reached steps and coral where it leads from a reached step to one
  // that is not. For steps that are done, done and next, the lines are gold, coral and navy.
  const reached = steps[index + 1]?.state === 'done' ? C.gold : C.coralHi;
  // The line comes before the dot, so the dot covers it. It begins at the middle of the first step
  // and ends at the middle of the last, so nothing sticks out at either end of the track.
  return (
    <View style={styles.rail}>
      <View
        style={[
          styles.line,
          { backgroundColor: state === 'done' ? reached : navy },
          index === 0 && { top: '50%' },
          last && { bottom: '50%' },
        ]}
      />
      <View style={[styles.dot, { borderColor: dotBorder }, state === 'next' && styles.glow]}>
        <LinearGradient colors={dot} style={styles.dotGround} />
        <Text adjustsFontSizeToFit numberOfLines={1} style={[styles.dotText, { color: ink }]}>
          {level}
        </Text>
      </View>
    </View>
  );
}

type TrackNodeBodyProps = { lang: Locale; icon: IconName; title: string; status: string };

/**
 * Gets its words ready-made: the page has already filled in the title and the status.
 */
function TrackNodeBody({ lang, icon, title, status }: TrackNodeBodyProps) {
  return (
    <View style={[styles.body, lineStyle(lang)]}>
      <View style={styles.iconBox}>
        <Image source={icons[icon]} style={styles.icon} />
      </View>
      <View style={styles.words}>
        <Text style={[levelStyles.h2, styles.title, textStyle(lang)]}>{title}</Text>
        <Text style={[levelStyles.tiny, textStyle(lang)]}>{status}</Text>
      </View>
    </View>
  );
}

/**
 * Several numbers depend on each other. The line is centred in the rail, as 13 + 4 / 2 is half of
 * 30. It reaches 7 beyond each step, over half the gap of 12 in `steps`; a larger gap needs a
 * longer reach. The grounds lie inside a border, so their radius is smaller by its width: 12 in a
 * dot of 14, and 17 in a card of 18. The card is composited as a whole, so `later` fades its
 * layers together instead of letting them show through each other.
 */
const styles = StyleSheet.create({
  page: { gap: 12 },
  xp: { padding: 12 },
  steps: { gap: 12 },
  step: { gap: 10 },

  plate: {
    maxWidth: 150,
    alignItems: 'center',
    gap: 6,
    padding: 3,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: `${C.mint}77`,
    backgroundColor: '#0A0D2AF0',
  },
  plateName: {
    flexShrink: 1,
    fontFamily: FONT.semi,
    fontSize: 12,
    lineHeight: 18,
    color: C.cream,
  },
  plateLevel: { minWidth: 24, alignItems: 'center', paddingHorizontal: 7, borderRadius: 999 },
  plateLevelText: { fontFamily: FONT.display, fontSize: 12, lineHeight: 20, color: darkInk },

  rail: { width: 30, alignItems: 'center', justifyContent: 'center' },
  // Extends past the middle of the gap between two steps, so that the lines join without a seam.
  line: { position: 'absolute', top: -7, bottom: -7, left: 13, width: 4 },
  dot: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    borderWidth: 2,
  },
  dotGround: { ...StyleSheet.absoluteFill, borderRadius: 12 },
  dotText: { fontFamily: FONT.display, fontSize: 12, lineHeight: 18 },

  card: { flex: 1, padding: 10, borderRadius: 18, borderWidth: 1 },
  cardGround: { ...StyleSheet.absoluteFill, borderRadius: 17 },
  glow: { boxShadow: `0 0 16px ${C.coral}66` },
  later: { opacity: 0.72 },
  body: { alignItems: 'center', gap: 12 },
  iconBox: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 15,
    backgroundColor: '#FFFFFF10',
  },
  icon: { width: 40, height: 40 },
  words: { flex: 1 },
  title: { fontSize: 14 },
});
