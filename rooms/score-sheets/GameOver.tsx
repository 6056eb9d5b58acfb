/*
 * Builds the closing card of a game from texts and scores that the caller has already prepared.
 * `GameOver` works out one `share` between 0 and 1 and hands it down through the pair boxes or
 * place rows to each `Score`, so that all numbers count up in step. The same `still` flag switches
 * off both this count and the card's entrance. Nothing here ranks players or decides who won:
 * order, places, verdict and winners are drawn as given.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useEffect, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { GameButton } from '@/games/kit/ui';
import { WholeName } from '@/games/kit/WholeName';
import { cellNumber } from '@/packages/ui/numbers';
import { fonts, hues } from '@/packages/ui/palette';
import { icons } from '@/packages/ui/pictures';
import { isRtl, lineStyle, nameFit, nameLineFit, nameStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useReducedMotion } from '@/platform/motion';
import { TABLE, withDirectionMark } from '@/table/look';
import type { LabelledAction } from '@/table/menu/chrome';
import { type MotionFrame, STILL } from '@/table/motion/frames';
import { Moving, useRun } from '@/table/motion/Moving';
import { useStaysStill } from '@/table/motion/use-stays-still';

import { recordCopy } from './copy';
import { CrownedFace } from './CrownedFace';
import { Face } from './Face';

/** What a player can do once the game is over. */
export type TableFinish = { again?: LabelledAction; back: LabelledAction };

/**
 * `seat` serves as the React key wherever players are listed, so it must be unique within a list.
 * A missing `face` is passed on as an empty avatar number.
 */
type Player = { seat: number; name: string; face?: number };
/**
 * `mine` marks the pair of the player on this device; it chooses the colour and the test id. A
 * player's own `score` is optional and simply not drawn when missing, whereas the pair's score is
 * required.
 */
type FinalPair = {
  label: string;
  mine: boolean;
  score: number;
  players: readonly (Player & { score?: number })[];
};
/**
 * `place` counts from 1, and every row with place 1 is drawn in gold, so tied winners can share
 * it.
 */
type FinalPlace = Player & { score?: number; place: number; mine: boolean };
/**
 * `count` is ready-made text, shown beside the name and added to the spoken label. `icon` is drawn
 * as it is and is not described to screen readers, so `title` has to say what it stands for.
 */
export type Highlight = {
  key: string;
  icon: ReactNode;
  title: string;
  who: string;
  count?: string;
};

/**
 * `Partial` makes `back` optional as well as `again`. Each button appears only if its action is
 * given, and with neither the whole button row is dropped, so that it leaves no gap in the card.
 */
type GameOverProps = Partial<TableFinish> & {
  lang: Locale;
  kicker: string;
  headline: string;
  verdict: { text: string; tone: 'won' | 'lost' | 'tie' };
  /** Their pictures are shown with a crown. */
  winners: readonly Pick<Player, 'seat' | 'face'>[];
  /**
   * Takes precedence over `places`: as soon as this is given, even as an empty list, the places
   * are not drawn. Each label must be unique, since it is the key of its box.
   */
  pairs?: readonly FinalPair[];
  /** The players in order of their scores, for a game without pairs. */
  places?: readonly FinalPlace[];
  /**
   * An empty list removes the whole section, its heading included.
   */
  highlights: readonly Highlight[];
  /** `results` and `sheet` are shown below the card. */
  results?: ReactNode;
  sheet?: ReactNode;
  testID: string;
};

/** Shows how an online trick game has ended. */
export function GameOver(props: GameOverProps) {
  const { lang, kicker, headline, verdict, winners, pairs, places, highlights } = props;
  const { again, back, results, sheet, testID } = props;
  const rtl = isRtl(lang);
  // Once this is true, the card gets the `STILL` frames and no run, and the scores are shown in
  // full at once.
  const still = useStaysStill(useReducedMotion());
  // Called once here and not in each `Score`, so that a single timer drives all the numbers.
  const share = useCountUp(still);
  // The run is null when nothing should move, in line with the `STILL` frames chosen below.
  const entrance = useRun(still ? null : entering);
  // Also used with `22` appended as a faint background. Those two digits are the alpha channel, so
  // the colours in `verdictColors` must be written as six-digit hex values.
  const color = verdictColors[verdict.tone];

  // `results` and `sheet` sit outside the gradient but inside `Moving`, so they appear together
  // with the card.
  return (
    <Moving by={entrance} frames={still ? STILL : appearing} style={styles.page}>
      <LinearGradient
        colors={['#37327E', '#1F1F56', '#14163F']}
        style={styles.card}
        testID={testID}
      >
        <View style={[styles.kicker, lineStyle(rtl)]}>
          <Image source={icons['ui-trophy']} style={styles.trophy} />
          <Text style={styles.kickerText}>{withDirectionMark(kicker, rtl)}</Text>
        </View>
        {winners.length > 0 && (
          <View style={[styles.winners, lineStyle(rtl)]}>
            {winners.map(({ seat, face }) => (
              <CrownedFace id={face} key={seat} />
            ))}
          </View>
        )}
        <Text
          {...nameLineFit}
          numberOfLines={2}
          role="heading"
          style={styles.headline}
          testID="game-over-headline"
        >
          {headline}
        </Text>
        <View style={[styles.verdict, { borderColor: color, backgroundColor: `${color}22` }]}>
          <Text style={[styles.verdictText, { color }]}>
            {withDirectionMark(verdict.text, rtl)}
          </Text>
        </View>
        {pairs ? (
          <View style={[styles.pairs, lineStyle(rtl)]}>
            {pairs.map((pair) => (
              <PairBox key={pair.label} pair={pair} rtl={rtl} share={share} />
            ))}
          </View>
        ) : (
          places?.map((place) => (
            <PlaceRow key={place.seat} place={place} rtl={rtl} share={share} />
          ))
        )}
        {highlights.length > 0 && <Highlights highlights={highlights} lang={lang} />}
        {(again || back) && (
          <View style={styles.buttons}>
            {again && (
              <GameButton onPress={again.onPress} testID="game-over-again">
                {again.label}
              </GameButton>
            )}
            {back && (
              <GameButton onPress={back.onPress} secondary testID="game-over-back">
                {back.label}
              </GameButton>
            )}
          </View>
        )}
      </LinearGradient>
      {results}
      {sheet}
    </Moving>
  );
}

/**
 * The entrance takes 200 ms and the scores count for about 280 ms, so the numbers are still rising
 * when the card has settled.
 */
const entering = { duration: 200, curve: 'easeOut' } as const;
/**
 * Starts transparent and at 96% of the full size. `at` is the position within the run, from 0 to
 * 1.
 */
const appearing: MotionFrame[] = [{ at: 0, opacity: 0, scale: 0.96 }, { at: 1 }];

/**
 * The keys are the possible values of `verdict.tone`; a new tone needs a colour here.
 */
const verdictColors = { won: TABLE.mint, lost: TABLE.coralSoft, tie: TABLE.gold };

/**
 * Seven steps of 40 ms make the count last about 280 ms. The share is a step divided by this
 * number, so the last step gives exactly 1 and the true score.
 */
const COUNT_STEPS = 7;
const STEP_MS = 40;

/** Returns the share of the scores to show, which goes up from 0 to 1. */
function useCountUp(still: boolean): number {
  // Starts at 0, so the first moving render shows every score as nothing yet reached.
  const [step, setStep] = useState(0);
  // Depends on `still` alone, so the renders caused by each step do not restart the timer. If
  // `still` turns true midway, the cleanup stops the timer and the returned share jumps to 1.
  useEffect(() => {
    if (still) return;
    // Counted in a local variable and not read from `step`, because the callback would keep seeing
    // the value `step` had when the effect ran.
    let steps = 0;
    const timer = setInterval(() => {
      steps += 1;
      setStep(steps);
      // Stopping at the last step keeps the share from passing 1, which would show more points
      // than were scored.
      if (steps === COUNT_STEPS) clearInterval(timer);
    }, STEP_MS);
    // Also runs when the page is left during the count, so that no timer goes on setting state.
    // Clearing a timer that has already stopped does no harm.
    return () => clearInterval(timer);
  }, [still]);
  // Answering 1 directly, without waiting for an effect, means that the still version never shows
  // a 0 first. Otherwise step 3 gives 3/7, and a score of 70 reads 30 at that moment.
  return still ? 1 : step / COUNT_STEPS;
}

/**
 * `value` is the final score and `share` the part of it to show now. `small` is for a player's own
 * points under those of the pair.
 */
type ScoreProps = { value: number; share: number; small?: boolean };

/**
 * The label holds the final value from the start, so a screen reader does not read out a number in
 * the middle of the count. A negative score works the same way: -35 passes -15 at step 3. The
 * product is often a fraction, so `cellNumber` is handed values such as 26.14 for a score of 61.
 */
function Score({ value, share, small = false }: ScoreProps) {
  return (
    <Text aria-label={cellNumber(value)} style={[styles.score, small && styles.smallScore]}>
      {cellNumber(value * share)}
    </Text>
  );
}

type PairBoxProps = { pair: FinalPair; share: number; rtl: boolean };

/**
 * One colour, mint for the own pair and coral for the other, ties together the border, the label
 * and the rings of the faces. A player's own score is compared with `undefined` and not tested for
 * truth, so that a score of 0 is still shown.
 */
function PairBox({ pair: { label, mine, score, players }, share, rtl }: PairBoxProps) {
  const color = mine ? TABLE.mint : TABLE.coralSoft;
  return (
    <View
      style={[styles.pair, { borderColor: `${color}66` }]}
      testID={`game-over-pair-${mine ? 'us' : 'them'}`}
    >
      <View style={[styles.pairHead, lineStyle(rtl)]}>
        <Text style={[styles.pairLabel, { color }]}>{withDirectionMark(label, rtl)}</Text>
        <Score share={share} value={score} />
      </View>
      {players.map(({ seat, name, face, score: own }) => (
        <View key={seat} style={[styles.player, lineStyle(rtl)]}>
          <Face id={face} ring={color} size={24} />
          <Text {...nameFit} style={[styles.name, nameStyle(rtl)]}>
            {name}
          </Text>
          {own !== undefined && <Score share={share} small value={own} />}
        </View>
      ))}
    </View>
  );
}

type PlaceRowProps = { place: FinalPlace; share: number; rtl: boolean };

/**
 * A missing score is shown as 0 here, unlike a player's score in `PairBox`, which is left out.
 */
function PlaceRow({ place: { seat, name, face, score = 0, place, mine }, ...rest }: PlaceRowProps) {
  const { share, rtl } = rest;
  // First place wins over the own row for the ring and the background, since `firstPlace` comes
  // after `ownPlace` in the style list. The name combines both: a player who wins on this device
  // gets a gold row with a bold, mint name.
  const first = place === 1;
  return (
    <View
      style={[styles.place, lineStyle(rtl), mine && styles.ownPlace, first && styles.firstPlace]}
      testID={`game-over-place-${seat}`}
    >
      <Text style={[styles.placeNumber, first && styles.gold]}>{place}</Text>
      <Face id={face} ring={first ? TABLE.gold : mine ? TABLE.mint : '#FFFFFF33'} size={30} />
      <Text
        {...nameFit}
        style={[
          styles.name,
          styles.placeName,
          nameStyle(rtl),
          first && styles.firstName,
          mine && styles.ownName,
        ]}
      >
        {name}
      </Text>
      <Score share={share} value={score} />
    </View>
  );
}

type HighlightsProps = { highlights: readonly Highlight[]; lang: Locale };

/**
 * Each chip is a single element for screen readers, read as title, name and count, such as "Title:
 * Name 5". The chips wrap, and a basis of 45% puts two on a line; one left over grows to the full
 * width.
 */
function Highlights({ highlights, lang }: HighlightsProps) {
  const rtl = isRtl(lang);
  // Shared by the heading, the titles and the names, so that they all follow the reading direction
  // of the language.
  const reading = textStyle(rtl);
  return (
    <View style={styles.highlights} testID="game-over-highlights">
      <Text role="heading" style={[styles.highlightsTitle, reading]}>
        {withDirectionMark(recordCopy[lang].whoTookWhat, rtl)}
      </Text>
      <View style={[styles.chips, lineStyle(rtl)]}>
        {highlights.map(({ key, icon, title, who, count }) => (
          <View
            accessible
            aria-label={`${title}: ${who}${count ? ` ${count}` : ''}`}
            key={key}
            role="img"
            style={[styles.chip, lineStyle(rtl)]}
          >
            {icon}
            <View style={styles.chipWords}>
              <Text {...nameFit} style={[styles.chipTitle, reading]}>
                {withDirectionMark(title, rtl)}
              </Text>
              <View style={[styles.chipLine, lineStyle(rtl)]}>
                <WholeName
                  letters={12}
                  name={withDirectionMark(who, rtl)}
                  style={[styles.chipWho, reading]}
                />
                {count && <Text style={styles.chipCount}>{count}</Text>}
              </View>
            </View>
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * Scores use `tabular-nums`, so that the digits keep their width and the number does not jitter
 * while it counts. Their `ltr` direction keeps a minus sign in front of the digits in a
 * right-to-left language. `minWidth: 0` lets boxes and names shrink below the width of their text
 * instead of pushing their neighbours out.
 */
const styles = StyleSheet.create({
  page: { gap: 14 },
  card: {
    gap: 12,
    padding: 16,
    borderWidth: 1.5,
    borderColor: `${TABLE.gold}AA`,
    borderRadius: 24,
    boxShadow: `0 10px 30px #00000066, 0 0 18px ${TABLE.gold}33`,
  },
  kicker: { alignItems: 'center', justifyContent: 'center', gap: 8 },
  trophy: { width: 26, height: 26 },
  kickerText: { fontFamily: fonts.label, fontSize: 13, lineHeight: 21, color: TABLE.gold },
  gold: { color: TABLE.gold },

  winners: { justifyContent: 'center', gap: 14 },
  headline: {
    fontFamily: fonts.bold,
    fontSize: 24,
    lineHeight: 37,
    color: TABLE.cream,
    textAlign: 'center',
  },
  verdict: { alignSelf: 'center', paddingHorizontal: 16, borderWidth: 1, borderRadius: 16 },
  verdictText: { fontFamily: fonts.label, fontSize: 14, lineHeight: 28, textAlign: 'center' },

  score: {
    fontFamily: fonts.bold,
    fontSize: 20,
    lineHeight: 30,
    fontVariant: ['tabular-nums'],
    writingDirection: 'ltr',
    color: TABLE.cream,
  },
  smallScore: { fontSize: 12, lineHeight: 20, color: TABLE.muted },

  pairs: { gap: 8 },
  pair: {
    flex: 1,
    minWidth: 0,
    gap: 6,
    padding: 10,
    borderWidth: 1,
    borderRadius: 16,
    backgroundColor: `${hues.abyss}99`,
  },
  pairHead: { alignItems: 'center', justifyContent: 'space-between' },
  pairLabel: { fontFamily: fonts.bold, fontSize: 15, lineHeight: 24 },
  player: { alignItems: 'center', gap: 6 },
  name: {
    flex: 1,
    minWidth: 0,
    fontFamily: fonts.text,
    fontSize: 12,
    lineHeight: 20,
    color: TABLE.cream,
  },

  place: {
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 10,
    paddingVertical: 5,
    borderRadius: 14,
    backgroundColor: `${hues.abyss}99`,
  },
  ownPlace: { backgroundColor: `${TABLE.mint}1F` },
  firstPlace: { backgroundColor: `${TABLE.gold}24` },
  placeNumber: {
    minWidth: 16,
    fontFamily: fonts.bold,
    fontSize: 17,
    lineHeight: 27,
    color: TABLE.muted,
    textAlign: 'center',
  },
  placeName: { fontSize: 14, lineHeight: 23 },
  firstName: { fontFamily: fonts.bold },
  ownName: { color: TABLE.mint },

  highlights: { gap: 8 },
  highlightsTitle: { fontFamily: fonts.bold, fontSize: 15, lineHeight: 24, color: TABLE.cream },
  chips: { flexWrap: 'wrap', gap: 8 },
  chip: {
    flexGrow: 1,
    flexBasis: '45%',
    minWidth: 0,
    alignItems: 'center',
    gap: 8,
    padding: 8,
    borderRadius: 14,
    backgroundColor: '#FFFFFF12',
  },
  chipWords: { flex: 1, minWidth: 0 },
  chipTitle: { fontFamily: fonts.text, fontSize: 10.5, lineHeight: 17, color: TABLE.muted },
  chipLine: { alignItems: 'center', gap: 6 },
  chipWho: {
    flex: 1,
    minWidth: 0,
    fontFamily: fonts.label,
    fontSize: 13,
    lineHeight: 21,
    color: TABLE.cream,
  },
  chipCount: { fontFamily: fonts.bold, fontSize: 15, lineHeight: 24, color: TABLE.gold },
  buttons: { gap: 10 },
});
