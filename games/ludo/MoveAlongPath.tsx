import type { PropsWithChildren } from 'react';

import { useReducedMotion } from '@/platform/motion';
import { type MotionFrame, STILL } from '@/table/motion/frames';
import { Moving, useRun } from '@/table/motion/Moving';
import { useStaysStill } from '@/table/motion/use-stays-still';

import { drawnAt, squareAround } from './board-cells';
import type { LudoCell } from './rules';

const STEP_MS = 120;

type MoveAlongPathProps = PropsWithChildren<{
  way: readonly LudoCell[];
  /** The width of a cell in points; 0 until the board has been laid out. */
  cellWidth: number;
}>;

/** Moves its children along `way`, cell by cell, so that the players can follow the pawn. */
export function MoveAlongPath({ way, cellWidth, children }: MoveAlongPathProps) {
  const still = useStaysStill(useReducedMotion());
  const last = way.length - 1;
  // The pawn waits on its first cell for the board, and then walks from there to the last one.
  const place = way[still || cellWidth > 0 ? last : 0];
  const [row, column] = drawnAt(place);
  const frames = way.map((stop, step): MotionFrame => {
    const [y, x] = drawnAt(stop);
    return { at: step / last, x: (x - column) * cellWidth, y: (y - row) * cellWidth };
  });
  const walk = useRun(still || cellWidth === 0 ? null : { duration: last * STEP_MS });
  return (
    <Moving by={walk} frames={still ? STILL : frames} style={squareAround(place)}>
      {children}
    </Moving>
  );
}
