import type { PropsWithChildren } from 'react';

import type { MotionFrame } from '@/table/motion/frames';
import { Moving, useRun } from '@/table/motion/Moving';

import { drawnAt, squareAround } from './board-cells';
import type { LudoCell } from './rules';

const STEP_MS = 120;

type MoveAlongPathProps = PropsWithChildren<{
  way: readonly LudoCell[];
  /** The width of a cell in points; 0 until the board has been laid out. */
  cellWidth: number;
  onArrive: () => void;
}>;

/** Moves its children along `way`, cell by cell, so that the players can follow the pawn. */
export function MoveAlongPath({ way, cellWidth, onArrive, children }: MoveAlongPathProps) {
  const last = way.length - 1;
  const [row, column] = drawnAt(way[0]);
  const frames = way.map((stop, step): MotionFrame => {
    const [y, x] = drawnAt(stop);
    return { at: step / last, x: (x - column) * cellWidth, y: (y - row) * cellWidth };
  });
  const walk = useRun(cellWidth === 0 ? null : { duration: last * STEP_MS }, onArrive);
  return (
    <Moving by={walk} frames={frames} style={squareAround(way[0])}>
      {children}
    </Moving>
  );
}
