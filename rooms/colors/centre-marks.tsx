/*
 * Shows two small animated marks: an arrow for the direction of play and a badge with the number
 * of cards owed. Each keeps one animated value for its whole life, and an effect moves that value
 * back to rest when its prop changes. With `reduced` set, a change starts no animation and just
 * the text changes.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, Easing, StyleSheet } from 'react-native';

import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { withSign } from '@/packages/ui/numbers';
import { fonts } from '@/packages/ui/palette';
import { Text } from '@/packages/ui/text-views';
import { nativeDriver } from '@/platform/motion';
import { ON_CORAL, TABLE } from '@/table/look';

type DirectionMarkProps = { direction: 1 | -1; reduced: boolean };

/** Shows the direction of play, and spins once when it changes. */
export function DirectionMark({ direction, reduced }: DirectionMarkProps) {
  // The initialiser function makes the value once, so later renders go on with the same animation.
  const [turn] = useState(() => new Animated.Value(0));
  // Holds the direction that was dealt with last. It starts as the current one, so the arrow does
  // not spin when it first appears.
  const shown = useRef(direction);
  useEffect(() => {
    if (shown.current === direction) return;
    // This comes before the check of `reduced`, so that a change made without motion does not
    // cause a late spin once motion is allowed again.
    shown.current = direction;
    if (reduced) return;
    // A full turn looks like none, so the jump to the start is invisible. Direction 1 goes from
    // 360° back to 0, anticlockwise like its arrow, and -1 goes from -360° up to 0, clockwise.
    turn.setValue(direction);
    const spin = Animated.timing(turn, {
      toValue: 0,
      duration: 600,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: nativeDriver,
    });
    spin.start();
    // A new change during a spin stops the old animation before the next one sets the value.
    return () => spin.stop();
  }, [direction, reduced, turn]);

  const rotate = turn.interpolate({ inputRange: [-1, 1], outputRange: ['-360deg', '360deg'] });
  return (
    <Animated.View aria-hidden style={{ transform: [{ rotate }] }}>
      <Text allowFontScaling={false} style={styles.direction}>
        {direction === 1 ? '↺' : '↻'}
      </Text>
    </Animated.View>
  );
}

/** How many cards are waiting to be drawn after +2 and +4 cards. */
export function StackDebt({ n, reduced }: { n: number; reduced: boolean }) {
  const [scale] = useState(() => new Animated.Value(1));
  useEffect(() => {
    if (reduced) return;
    // The badge jumps to 1.35 times its size and springs back, on its first appearance as well as
    // when `n` changes.
    scale.setValue(1.35);
    const spring = Animated.spring(scale, {
      toValue: 1,
      friction: 4,
      tension: 160,
      useNativeDriver: nativeDriver,
    });
    spring.start();
    return () => spring.stop();
  }, [n, reduced, scale]);

  return (
    <Animated.View style={[styles.debt, { transform: [{ scale }] }]}>
      <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={styles.debtText}>
        {withSign(n)}
      </Text>
    </Animated.View>
  );
}

/**
 * The glow appends two alpha digits to the coral colour, which therefore has to be a six-digit hex
 * string.
 */
const styles = StyleSheet.create({
  direction: { fontFamily: fonts.bold, fontSize: 18, lineHeight: 22, color: TABLE.mint },
  debt: {
    paddingHorizontal: 10,
    borderRadius: 13,
    backgroundColor: TABLE.coral,
    boxShadow: `0 0 12px ${TABLE.coral}88`,
  },
  debtText: {
    fontFamily: fonts.bold,
    fontSize: 17,
    lineHeight: 26,
    ...ON_CORAL,
    writingDirection: 'ltr',
  },
});
