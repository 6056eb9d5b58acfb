import { type PropsWithChildren, useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet } from 'react-native';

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
  /** The card's estimated height, used until it has been measured. */
  height: number;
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
  geometry: { box, center },
  passage,
  reduced,
  label,
  border,
  padding,
  gap = 4,
  height: likely,
  scale: [before, after],
  rise = 0,
  intoBar,
  children,
}: NoteCardProps) {
  const [height, setHeight] = useState(likely);
  // A card that is too tall for the space between the seats covers the seat above it, rather than
  // the player's own seat below.
  const top = Math.min(center.y - height / 2, box.top + box.height - height);
  const motion = [
    { translateX: interpolatePassage(passage, [0, 0, intoBar?.across ?? 0]) },
    { translateY: interpolatePassage(passage, [rise, 0, intoBar ? BAR_TITLE - center.y : 0]) },
    { scale: interpolatePassage(passage, [before, 1, after]) },
  ];
  return (
    <>
      <Animated.View
        accessible
        aria-label={label}
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
        style={[
          styles.card,
          { left: box.left, width: box.width, top },
          { padding, gap, borderColor: border },
          { opacity: interpolatePassage(passage, [0, 1, 0]), transform: reduced ? [] : motion },
        ]}
      >
        {children}
      </Animated.View>
      <VisuallyHidden arriving>{label}</VisuallyHidden>
    </>
  );
}

const styles = StyleSheet.create({
  // Has no `zIndex`, so that a question which the table draws later lies above the note: the time
  // to answer it is already running.
  card: {
    position: 'absolute',
    borderWidth: 1.5,
    borderRadius: 18,
    backgroundColor: hues.midnight,
    boxShadow: '0 6px 18px #00000088',
    pointerEvents: 'none',
  },
});
