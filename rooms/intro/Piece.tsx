import type { PropsWithChildren } from 'react';
import { Animated, StyleSheet } from 'react-native';

import type { Point } from '@/table/geometry';

import { interpolate, type IntroClock, type Path } from './clock';

type PieceProps = PropsWithChildren<{
  clock: IntroClock;
  /** The middle of the piece before it moves. */
  at: Point;
  w: number;
  h: number;
  opacity: Path;
  x?: Path;
  y?: Path;
  scale?: Path;
  /** Scales the width: from 1 down to 0, a card seems to turn over. */
  face?: Path;
  tilt?: number;
}>;

const STILL: Path = [
  [0, 0],
  [1, 0],
];
const WHOLE: Path = [
  [0, 1],
  [1, 1],
];

/** One thing that an intro shows and moves, such as a card or a crown. */
export function Piece({
  clock,
  at,
  w,
  h,
  opacity,
  x = STILL,
  y = STILL,
  scale = WHOLE,
  face = WHOLE,
  tilt = 0,
  children,
}: PieceProps) {
  return (
    <Animated.View
      style={[
        styles.piece,
        { left: at.x - w / 2, top: at.y - h / 2, width: w, height: h },
        {
          opacity: interpolate(clock, opacity),
          transform: [
            { translateX: interpolate(clock, x) },
            { translateY: interpolate(clock, y) },
            { rotate: `${tilt}deg` },
            { scale: interpolate(clock, scale) },
            { scaleX: interpolate(clock, face) },
          ],
        },
      ]}
    >
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  piece: { position: 'absolute', alignItems: 'center', justifyContent: 'center' },
});
