/*
 * Draws a table without real opponents while a game is being set up, and shows a message with
 * buttons at its centre once that has failed. The `game` id decides the card counts, the scores,
 * the title and the height of the bar, and `PlayScreen` receives the bar and the table built from
 * them. The table's centre is a callback that renders `SettingUp`, which pulses while it waits and
 * stands still after a failure. Neither outcome is stored here: the caller passes `failed` and
 * `retry`, so a new attempt shows up when those props change.
 */
import { StyleSheet, View } from 'react-native';

import { QuickMute } from '@/audio/QuickMute';
import { COLOR_CARDS_NAME } from '@/cards/colors/rules';
import type { Locale } from '@/contracts/locales';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { fonts, hues } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { fill, isRtl, lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useReducedMotion } from '@/platform/motion';
import { TeamScores } from '@/table/bar/scores';
import { TableBar } from '@/table/bar/TableBar';
import { CardTable } from '@/table/CardTable';
import type { TableSide } from '@/table/geometry';
import { TABLE } from '@/table/look';
import { type MotionFrame, STILL, swell } from '@/table/motion/frames';
import { Moving, useRun } from '@/table/motion/Moving';
import { barHeight } from '@/table/play-layout';
import { PlayScreen } from '@/table/PlayScreen';
import type { SeatModel } from '@/table/seat/seat-model';
import { lobbyCopy } from '@/words/lobby';

import { handRowHeight } from './colors/layout';
import { introCopy } from './intro/copy';
import { trixCopy } from './trix/copy';

/**
 * Both ends have opacity 0, so a seat with these frames is invisible at whatever point its run
 * stands.
 */
const AWAY: readonly MotionFrame[] = [
  { at: 0, opacity: 0 },
  { at: 1, opacity: 0 },
];

/**
 * Drives the pill and its dots together, so that they stay in step.
 */
const PULSE = { duration: 1300, loop: true };

type Exit = { label: string; onPress: () => void };

type TableLoadingProps = {
  lang: Locale;
  game: string;
  me: { name: string; avatarId: number };
  height: number;
  /**
   * Used twice: for the menu button in the bar, which is there from the start, and for the button
   * below a failure message.
   */
  back: Exit;
  /** Why the table could not be set up, if that failed. */
  failed?: string | null;
  /**
   * Without it, a failure offers just the way back. With it, the retry button comes first and is
   * highlighted.
   */
  retry?: Exit;
};

/** An empty table, shown until the service has set up a game against the computer. */
export function TableLoading({ lang, game, me, height, back, failed, retry }: TableLoadingProps) {
  const rtl = isRtl(lang);
  // These two ids are the special cases. Any other id gets 13 cards, scores and no strip below the
  // bar, and `titleOf` falls through in the same way, so a new game needs a branch in both places.
  const colors = game === 'color-cards';
  const trix = game === 'trix';
  // Color cards have no `score` key at all, in line with the bar, which leaves out the team scores
  // for them.
  const cards = colors ? { count: 7 } : { count: 13, score: 0 };
  // One object serves several seats, so it must not be changed in place; `top` spreads it into a
  // copy before setting another tone.
  const free: SeatModel = { name: '·', bot: lobbyCopy[lang].botTag, tone: 'them', ...cards };
  // Where teams play, the top seat is on the player's side and gets the tone `us`. In color cards,
  // all three others are `them`.
  const seats: Record<TableSide, SeatModel> = {
    bottom: { ...me, tone: 'me', ...cards },
    right: free,
    top: colors ? free : { ...free, tone: 'us' },
    left: free,
  };
  const { us, them } = trixCopy[lang];
  // A run without a motion is enough for the hidden seats, as their frames are the same from start
  // to end.
  const still = useRun(null);

  return (
    <PlayScreen
      bar={
        <TableBar
          audio={<QuickMute compact lang={lang} />}
          below={trix && <View />}
          menuLabel={back.label}
          onMenu={back.onPress}
          rtl={rtl}
          scores={
            !colors && (
              <TeamScores rtl={rtl} them={{ label: them, value: 0 }} us={{ label: us, value: 0 }} />
            )
          }
          title={titleOf(game, lang)}
        />
      }
      barHeight={barHeight({ scores: !colors, strip: trix })}
      height={height}
      minHand={colors ? handRowHeight : undefined}
      table={(size) => (
        <CardTable
          center={() => <SettingUp lang={lang} back={back} failed={failed} retry={retry} />}
          {...size}
          lang={lang}
          rtl={rtl}
          seats={seats}
          seatStyle={(place) => (place === 'bottom' ? null : { by: still, frames: AWAY })}
        />
      )}
    />
  );
}

/**
 * Gives the bar its title; an id that is not listed is titled like tarneeb.
 */
function titleOf(game: string, lang: Locale): string {
  if (game === 'trix') return introCopy[lang].trixPairs;
  // The name exists in two forms, so each locale other than `ar` uses the `latin` one.
  if (game === 'color-cards') return COLOR_CARDS_NAME[lang === 'ar' ? 'ar' : 'latin'];
  return fill(introCopy[lang].tarneeb, { n: 31 });
}

/**
 * Shows the waiting text with moving dots, or the failure text with its buttons, depending on
 * whether `failed` has text.
 */
function SettingUp({
  lang,
  back,
  failed,
  retry,
}: Pick<TableLoadingProps, 'lang' | 'back' | 'failed' | 'retry'>) {
  const rtl = isRtl(lang);
  // The hook has to stay on the left: behind `Boolean(failed) ||` it would be skipped after a
  // failure, and React needs the same hooks in each render.
  const still = useReducedMotion() || Boolean(failed);
  const pulse = useRun(still ? null : PULSE);
  const between = (opacity: number, then: number) =>
    still ? STILL : swell({ opacity }, { opacity: then });
  // The outer dots start at 0.35 while the middle one starts at 1, so the light seems to move
  // between them.
  const dots = [between(0.35, 1), between(1, 0.35), between(0.35, 1)];

  return (
    <View style={styles.middle}>
      <Moving by={pulse} frames={between(0.75, 1)} needsOffscreenAlphaCompositing>
        <LiveRegion arriving style={[styles.pill, lineStyle(rtl), failed && styles.failed]}>
          {!failed && (
            <View aria-hidden style={styles.dots}>
              {dots.map((frames, index) => (
                <Moving by={pulse} frames={frames} key={index} style={styles.dot} />
              ))}
            </View>
          )}
          <Text style={[styles.text, failed && styles.failedText]}>
            {failed || lobbyCopy[lang].soloSetting}
          </Text>
        </LiveRegion>
      </Moving>
      {failed && (
        <View style={[styles.buttons, lineStyle(rtl)]}>
          {retry && <ExitButton {...retry} main />}
          <ExitButton {...back} />
        </View>
      )}
    </View>
  );
}

/**
 * Later styles win: `main` replaces the border and background colours, and `pressed` then dims
 * whichever look applies.
 */
function ExitButton({ label, onPress, main = false }: Exit & { main?: boolean }) {
  return (
    <Press
      onPress={onPress}
      role="button"
      style={({ pressed }) => [styles.button, main && styles.main, pressed && styles.pressed]}
    >
      <Text style={styles.buttonText}>{label}</Text>
    </Press>
  );
}

/**
 * Colours with eight hex digits end in their opacity: `E6` is 230 of 255, about 90%, `44` about
 * 27% and `1A` about 10%. `hues.abyss` therefore has to be a six-digit hex colour.
 */
const styles = StyleSheet.create({
  // May be this wide because the seats beside it are still hidden.
  middle: { width: 260, alignItems: 'center', gap: 12 },
  pill: {
    minHeight: 40,
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 16,
    paddingVertical: 6,
    borderWidth: 1.5,
    borderColor: TABLE.mint,
    borderRadius: 20,
    backgroundColor: `${hues.abyss}E6`,
  },
  failed: { borderColor: TABLE.coral },
  dots: { flexDirection: 'row', gap: 4 },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: TABLE.mint },
  text: {
    flexShrink: 1,
    fontFamily: fonts.label,
    fontSize: 13,
    lineHeight: 22,
    color: TABLE.cream,
    textAlign: 'center',
  },
  failedText: { color: TABLE.coralSoft },
  buttons: { flexWrap: 'wrap', justifyContent: 'center', gap: 10 },
  button: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: '#FFFFFF44',
    borderRadius: 14,
    backgroundColor: '#FFFFFF1A',
  },
  main: { borderColor: TABLE.coral, backgroundColor: '#C23A30' },
  pressed: { opacity: 0.75 },
  buttonText: { fontFamily: fonts.label, fontSize: 14, lineHeight: 22, color: TABLE.cream },
});
