/*
 * Draws the overlay that covers the app while fonts, settings and account load, and fades it out
 * when they are there. The three flags and a sparsely read clock go through the pure functions of
 * `progress`, which yield the current step, the bar's fraction and whether text may show. Small
 * hooks turn these into animations: the wobble and the bar follow progress, the text fades in
 * after a short wait, and the fade-out starts at `ready`. Whether the text was ever shown decides
 * how long that fade-out takes.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { fonts as families, palette } from '@/packages/ui/palette';
import { fill, isRtl, nameLineFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { nativeDriver, useReducedMotion } from '@/platform/motion';

import { bootCopy } from './copy';
import {
  accountCounted,
  BOOT_ACCOUNT_WAIT_MS,
  BOOT_FADE_MS,
  BOOT_SHOW_AFTER_MS,
  bootProgress,
  bootShows,
} from './progress';
import { Sign } from './Sign';

const BAR_WIDTH = 196;
const SPLASH_SIZE = 220;

type BootScreenProps = {
  fonts: boolean;
  session: boolean;
  account: boolean;
  lang: Locale | null;
  onFirstLayout: () => void;
  /** Called once the app can be used. */
  onReady: () => void;
};

/** Takes over from the native splash screen, and disappears for good once the app can be used. */
export function BootScreen(props: BootScreenProps) {
  const { fonts, session, account, lang, onFirstLayout, onReady } = props;
  const { now, mountedAt, sessionAt } = useBootClock(session);
  // The account counts when it has answered or when its wait is over, so a start without a
  // connection still reaches `ready`.
  const counted = accountCounted(account, sessionAt, now);
  const { step, done, fraction } = bootProgress(fonts, session, counted);
  const ready = step === 'ready';
  const shows = bootShows(now - mountedAt, ready);
  // Runs again if `onReady` changes while `ready` is true, so the caller should pass a stable
  // function.
  useEffect(() => {
    if (ready) onReady();
  }, [ready, onReady]);

  const reduced = useReducedMotion();
  const wobble = useWobble(!ready && !reduced);
  const { textOpacity, everShown } = useTextFadeIn(shows, reduced);
  const bar = useBar(fraction, reduced);
  const { opacity, gone } = useFadeOut(ready, everShown, reduced);
  // This return must stay below all the hooks, because React needs the same hooks in the same
  // order at each drawing.
  if (gone) return null;

  // Until the language is known, the overlay speaks Arabic.
  const language = lang ?? 'ar';
  const rtl = isRtl(language);
  const copy = bootCopy[language];
  const name = copy.steps[step];
  const label = fill(copy.label, { step: name });
  const direction = { writingDirection: rtl ? 'rtl' : 'ltr' } as const;
  // The filled bar keeps its full width and slides into the track, which clips it. From left to
  // right it starts at -196; at a fraction of 1/3 it stands at about -131, so about 65 points
  // show, up to the first mark. From right to left it enters from the other side.
  const hidden = rtl ? BAR_WIDTH : -BAR_WIDTH;

  return (
    <Animated.View
      testID="boot"
      onLayout={onFirstLayout}
      style={[
        StyleSheet.absoluteFill,
        styles.cover,
        { opacity, pointerEvents: ready ? 'none' : 'auto' },
      ]}
    >
      <Animated.View style={{ transform: wobbling(wobble) }}>
        <Sign size={SPLASH_SIZE} />
      </Animated.View>
      <Animated.View
        accessible
        role="progressbar"
        aria-label={copy.line}
        aria-valuemin={0}
        aria-valuemax={3}
        aria-valuenow={done}
        aria-valuetext={label}
        style={[styles.column, { opacity: textOpacity }]}
      >
        <Text
          {...nameLineFit}
          style={[styles.line, direction, fonts && { fontFamily: families.bold }]}
        >
          {copy.line}
        </Text>
        <View style={styles.track}>
          <Animated.View
            style={[
              styles.filled,
              {
                transform: [
                  { translateX: bar.interpolate({ inputRange: [0, 1], outputRange: [hidden, 0] }) },
                ],
              },
            ]}
          />
          <View style={[styles.mark, { left: BAR_WIDTH / 3 - 1 }]} />
          <View style={[styles.mark, { left: (BAR_WIDTH * 2) / 3 - 1 }]} />
        </View>
        <Text style={[styles.step, direction, fonts && { fontFamily: families.text }]}>
          {ready ? name : label}
        </Text>
      </Animated.View>
    </Animated.View>
  );
}

/**
 * Reads the clock only when a wait may have ended, because each reading draws the overlay again.
 */
function useBootClock(session: boolean) {
  // `Date.now` is passed uncalled, so that React reads it for the first drawing and keeps that
  // time.
  const [mountedAt] = useState(Date.now);
  const [clock, setClock] = useState({ now: mountedAt, sessionAt: null as number | null });

  useEffect(() => {
    // The time is taken when the session becomes ready, but reaches the state only with the next
    // reading. Until then `sessionAt` stays null and the account's wait cannot end.
    const sessionAt = session ? Date.now() : null;
    const read = () => setClock({ now: Date.now(), sessionAt });
    // The cleanup cancels the first timer when `session` changes, so the wait for the text has to
    // be in the new list too. With a session at 250 ms, the next reading comes at about 560 ms
    // instead of 310.
    const waits = session ? [BOOT_SHOW_AFTER_MS, BOOT_ACCOUNT_WAIT_MS] : [BOOT_SHOW_AFTER_MS];
    // The 10 ms on top make sure that the limit has passed when the clock is read; a reading just
    // before it would change nothing, and no other would follow.
    const timers = waits.map((wait) => setTimeout(read, wait + 10));
    return () => timers.forEach(clearTimeout);
  }, [session]);

  return { ...clock, mountedAt };
}

/**
 * Creates the value once and keeps it, since a new one at each drawing would lose the running
 * animation.
 */
function useAnimated(initial: number): Animated.Value {
  return useState(() => new Animated.Value(initial))[0];
}

function useWobble(active: boolean): Animated.Value {
  const value = useAnimated(0);
  useEffect(() => {
    if (!active) {
      // Puts the sign upright at once, as the stopped loop may have left it tilted.
      value.setValue(0);
      return;
    }
    const leg = (toValue: number) =>
      Animated.timing(value, {
        toValue,
        duration: 360,
        easing: Easing.inOut(Easing.quad),
        useNativeDriver: nativeDriver,
      });
    // The legs go 0 → 1 → -1 → 0 in 3 × 360 ms. Ending at 0 lets the loop start again without a
    // jump.
    const loop = Animated.loop(Animated.sequence([leg(1), leg(-1), leg(0)]));
    loop.start();
    return () => loop.stop();
  }, [active, value]);
  return value;
}

/**
 * Derives the whole movement from one value, so its parts cannot drift apart. At 1 the sign is 6
 * points higher, turned by 2 degrees and scaled to 1.035; at 0 it rests.
 */
function wobbling(value: Animated.Value) {
  const inputRange = [-1, 0, 1];
  return [
    { translateY: value.interpolate({ inputRange, outputRange: [-3, 0, -6] }) },
    { rotate: value.interpolate({ inputRange, outputRange: ['-2deg', '0deg', '2deg'] }) },
    { scale: value.interpolate({ inputRange, outputRange: [1.015, 1, 1.035] }) },
  ];
}

function useTextFadeIn(shows: boolean, reduced: boolean) {
  const textOpacity = useAnimated(0);
  const [everShown, setEverShown] = useState(false);
  // Set while drawing, not in an effect, so React draws again at once with the new value. It never
  // goes back to false: `shows` ends at `ready`, but the fade-out must still know that there was
  // text.
  if (shows && !everShown) setEverShown(true);

  useEffect(() => {
    // Text that is visible stays so when `shows` turns false, and leaves with the whole overlay.
    if (!shows) return;
    Animated.timing(textOpacity, {
      toValue: 1,
      duration: reduced ? 0 : 220,
      useNativeDriver: nativeDriver,
    }).start();
  }, [shows, reduced, textOpacity]);
  return { textOpacity, everShown };
}

/**
 * Each new fraction starts from where the bar is now, so steps that end in quick succession join
 * into one movement.
 */
function useBar(fraction: number, reduced: boolean): Animated.Value {
  const value = useAnimated(0);
  useEffect(() => {
    Animated.timing(value, {
      toValue: fraction,
      duration: reduced ? 0 : 260,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: nativeDriver,
    }).start();
  }, [fraction, reduced, value]);
  return value;
}

function useFadeOut(ready: boolean, everShown: boolean, reduced: boolean) {
  const opacity = useAnimated(1);
  const [gone, setGone] = useState(false);
  useEffect(() => {
    if (!ready) return;
    // After text was shown, the delay leaves the full bar and the last words visible for a moment.
    // With reduced motion the delay is dropped, but the short fade stays.
    const fade = Animated.timing(opacity, {
      toValue: 0,
      delay: everShown && !reduced ? 200 : 0,
      duration: everShown ? BOOT_FADE_MS.shown : BOOT_FADE_MS.quick,
      useNativeDriver: nativeDriver,
    });
    // A stopped fade also calls this, with `finished` false; without the check, a restart of the
    // effect would remove the overlay too early.
    fade.start(({ finished }) => finished && setGone(true));
    return () => fade.stop();
  }, [ready, everShown, reduced, opacity]);
  return { opacity, gone };
}

/**
 * The column is positioned absolutely so that it does not push the sign off the centre. The sign
 * reaches 110 points below the middle, so a margin of 116 leaves 6 between them.
 */
const styles = StyleSheet.create({
  cover: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: palette.night,
  },
  column: {
    position: 'absolute',
    top: '50%',
    marginTop: 116,
    left: 0,
    right: 0,
    alignItems: 'center',
    gap: 12,
  },
  line: { fontSize: 18, lineHeight: 26, color: palette.cream, textAlign: 'center' },
  track: {
    width: BAR_WIDTH,
    height: 8,
    borderRadius: 4,
    overflow: 'hidden',
    backgroundColor: `${palette.cream}29`,
  },
  filled: { width: BAR_WIDTH, height: 8, borderRadius: 4, backgroundColor: palette.coral },
  mark: { position: 'absolute', top: 0, width: 2, height: 8, backgroundColor: palette.night },
  step: { fontSize: 12.5, color: palette.lavender, textAlign: 'center' },
});
