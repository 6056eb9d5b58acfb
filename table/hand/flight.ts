import { Animated, Easing, type ViewStyle } from 'react-native';

import { nativeDriver } from '@/platform/motion';

/** A value that places the card, such as its offset, where it goes, and how long that takes. */
export type Movement = readonly [value: Animated.Value, to: number, ms: number];

/** The style that a flying card needs in a browser; none on a phone. */
export const flying = (_ms: number): ViewStyle => ({});

/**
 * Lets a played card fly to the table. Before the card returns to the hand, the returned function
 * must be called.
 */
export function fly(ways: readonly Movement[]): () => void {
  const motions = ways.map(([value, toValue, duration]) =>
    Animated.timing(value, {
      toValue,
      duration,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: nativeDriver,
    }),
  );
  Animated.parallel(motions).start();
  // The phone itself knows where the card is, and lets it return from there.
  return () => undefined;
}
