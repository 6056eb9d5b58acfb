import { Animated, Easing, type ViewStyle } from 'react-native';

import { nativeDriver } from '@/platform/motion';

/** One of the values by which a card stands where it does, where it shall go, and how soon. */
export type Way = readonly [value: Animated.Value, to: number, ms: number];

/** The additional style of a card that flies. */
export const flying = (_ms: number): ViewStyle => ({});

/**
 * Lets a played card fly to the table. The returned function must be called before the card turns
 * back.
 */
export function fly(ways: readonly Way[]): () => void {
  const motions = ways.map(([value, toValue, duration]) =>
    Animated.timing(value, {
      toValue,
      duration,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: nativeDriver,
    }),
  );
  Animated.parallel(motions).start();
  // The phone knows by itself where the card is.
  return () => undefined;
}
