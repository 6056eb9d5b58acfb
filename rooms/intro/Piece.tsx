import type { PropsWithChildren } from 'react';
import { StyleSheet } from 'react-native';

import type { Point } from '@/table/geometry';
import { Moving } from '@/table/motion/Moving';

import { followPaths, type IntroClock, type Paths } from './clock';

type PieceProps = PropsWithChildren<
  Paths & {
    clock: IntroClock;
    /** The middle of the piece before it moves. */
    at: Point;
    w: number;
    h: number;
  }
>;

/** One thing that an intro shows and moves, such as a card or a crown. */
export function Piece({ clock, at, w, h, children, ...paths }: PieceProps) {
  const place = { left: at.x - w / 2, top: at.y - h / 2, width: w, height: h };
  return (
    <Moving {...followPaths(clock, paths)} style={[styles.piece, place]}>
      {children}
    </Moving>
  );
}

const styles = StyleSheet.create({
  piece: { position: 'absolute', alignItems: 'center', justifyContent: 'center' },
});
