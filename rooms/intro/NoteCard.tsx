import { type PropsWithChildren, useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet } from 'react-native';

import { hues } from '@/packages/ui/palette';
import { VisuallyHidden } from '@/packages/ui/VisuallyHidden';
import { nativeDriver } from '@/platform/motion';
import type { TableGeometry } from '@/table/geometry';
import { BAR_ROW } from '@/table/play-layout';

/** The bar's title, seen from the upper edge of the table. */
const BAR_TITLE = -(BAR_ROW.strip + BAR_ROW.gap + BAR_ROW.pad + BAR_ROW.title / 2 + 4);

/** 0 is away, 1 is there, 2 is gone. */
export type Passage = Animated.Value;

type Stay = { total: number; leave: number; reduced: boolean };
const ENTER = 200;

/** Comes in, stays, and leaves; `total` is all of it in milliseconds. */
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
  /** Read aloud, in place of what stands on the card. */
  label: string;
  border: string;
  padding: number;
  gap?: number;
  /** Its likely height, until it has been measured. */
  height: number;
  scale: [before: number, after: number];
  rise?: number;
  /** Where it leaves to; without it, it goes where it is. */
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
  // What lies below the felt's middle is needed now; a face above can wait.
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
  // Not lifted above what the table draws after it: a question, whose clock runs.
  card: {
    position: 'absolute',
    borderWidth: 1.5,
    borderRadius: 18,
    backgroundColor: hues.midnight,
    boxShadow: '0 6px 18px #00000088',
    pointerEvents: 'none',
  },
});
