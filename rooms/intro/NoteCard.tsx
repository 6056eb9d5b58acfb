import { type PropsWithChildren, useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';

import { hues } from '@/packages/ui/palette';
import { VisuallyHidden } from '@/packages/ui/VisuallyHidden';
import { nativeDriver } from '@/platform/motion';
import type { TableGeometry } from '@/table/geometry';
import { BAR_ROW } from '@/table/play-layout';

/**
 * Where the middle of the bar's title lies in trix, measured from the upper edge of the table below
 * it; hence negative.
 */
const BAR_TITLE = -(BAR_ROW.strip + BAR_ROW.gap + BAR_ROW.pad + BAR_ROW.title / 2 + 4);

/** Goes from 0 (not there yet) through 1 (fully shown) to 2 (gone again). */
export type Passage = Animated.Value;

type Stay = { total: number; leave: number; reduced: boolean };
const ENTER = 200;

/** Lets a note come in, stay and leave. `total` is the time for all three, in milliseconds. */
export function usePassage({ total, leave, reduced }: Stay): Passage {
  const [passage] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const to = (toValue: number, duration: number, easing: (time: number) => number) =>
      Animated.timing(passage, {
        toValue,
        duration: reduced ? 1 : duration,
        easing,
        isInteraction: false,
        useNativeDriver: nativeDriver,
      });
    const motion = Animated.sequence([
      to(1, ENTER, Easing.out(Easing.cubic)),
      Animated.delay(total - ENTER - leave),
      to(2, leave, Easing.inOut(Easing.cubic)),
    ]);
    motion.start();
    return () => motion.stop();
  }, [passage, total, leave, reduced]);
  return passage;
}

export const interpolatePassage = (passage: Passage, outputRange: [number, number, number]) =>
  passage.interpolate({ inputRange: [0, 1, 2], outputRange });

type NoteCardProps = PropsWithChildren<{
  geometry: TableGeometry;
  passage: Passage;
  reduced: boolean;
  /** What a screen reader says, in place of the texts on the card. */
  label: string;
  border: string;
  padding: number;
  gap?: number;
  scale: [before: number, after: number];
  rise?: number;
  /**
   * Lets the card leave towards the bar, moving `across` points sideways. Without it, the card
   * fades where it is.
   */
  intoBar?: { across: number };
}>;

/** A card over the middle of the felt. */
export function NoteCard({
  geometry: { height, box, center },
  passage,
  reduced,
  label,
  border,
  padding,
  gap = 4,
  scale: [before, after],
  rise = 0,
  intoBar,
  children,
}: NoteCardProps) {
  const bottom = box.top + box.height;
  // The layout centres the card by itself. If the card is too tall for the space between the seats,
  // this space grows upwards: the card then covers the seat above it, not the player's own seat.
  const space = { left: box.left, width: box.width, bottom: height - bottom };
  const motion = [
    { translateX: interpolatePassage(passage, [0, 0, intoBar?.across ?? 0]) },
    { translateY: interpolatePassage(passage, [rise, 0, intoBar ? BAR_TITLE - center.y : 0]) },
    { scale: interpolatePassage(passage, [before, 1, after]) },
  ];
  return (
    <>
      <View style={[styles.space, space, { minHeight: 2 * (bottom - center.y) }]}>
        <Animated.View
          accessible
          aria-label={label}
          style={[
            styles.card,
            { padding, gap, borderColor: border },
            { opacity: interpolatePassage(passage, [0, 1, 0]), transform: reduced ? [] : motion },
          ]}
        >
          {children}
        </Animated.View>
      </View>
      <VisuallyHidden arriving>{label}</VisuallyHidden>
    </>
  );
}

const styles = StyleSheet.create({
  // Has no `zIndex`, so that a question which the table draws later lies above the note: the time
  // to answer it is already running.
  space: { position: 'absolute', justifyContent: 'center', pointerEvents: 'none' },
  card: {
    borderWidth: 1.5,
    borderRadius: 18,
    backgroundColor: hues.midnight,
    boxShadow: '0 6px 18px #00000088',
  },
});
