import { useEffect, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';

import { WholeName } from '@/games/kit/WholeName';
import { fonts, palette } from '@/packages/ui/palette';
import { nativeDriver, useReducedMotion } from '@/platform/motion';

/** How many letters of a name fit on one line where it has most of the screen's width. */
const WIDE = 18;

/** Shows the winner's name, which springs up to its full size. */
export function WinnerName({ name }: { name: string }) {
  const reduced = useReducedMotion();
  const [scale] = useState(() => new Animated.Value(reduced ? 1 : 0.5));
  useEffect(() => {
    const spring = Animated.spring(scale, {
      toValue: 1,
      friction: 4,
      tension: 90,
      useNativeDriver: nativeDriver,
    });
    spring.start();
    return () => spring.stop();
  }, [scale]);

  return (
    <Animated.View style={[styles.whole, { transform: [{ scale }] }]}>
      <WholeName letters={WIDE} name={name} style={styles.winner} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  // Otherwise, a long name would reach out of the screen instead of shrinking.
  whole: { maxWidth: '100%' },
  winner: {
    fontFamily: fonts.bold,
    fontSize: 34,
    lineHeight: 50,
    color: palette.mint,
    textAlign: 'center',
  },
});
