import type { TawlaPosition } from '@/games/tawla/rules/board';
import type { Box } from '@/table/geometry';

import {
  barFrame,
  barStack,
  type BoardMeasures,
  isTop,
  pointFrame,
  pointStack,
  type Stack,
} from './layout';

/** What the board highlights: what can be picked, where it can go, and what has just moved. */
export type BoardMarks = {
  movable?: ReadonlySet<number>;
  targets?: ReadonlySet<number>;
  selected?: number | 'bar' | null;
  /** The points that the last turn left or reached. */
  recent?: ReadonlySet<number>;
  /** The seat whose checker on the bar can be picked. */
  barMovable?: number | null;
  /** The seat in whose tray the picked checker can be borne off. */
  trayTarget?: number | null;
};

export type BoardLook = BoardMarks & {
  /** The checkers at rest. */
  position: TawlaPosition;
  measures: BoardMeasures;
  /** The points to which checkers are still moving. */
  awaited: readonly number[];
};

/** The checkers on one point, or on one half of the bar. */
type Column = {
  key: string;
  stack: Stack;
  frame: Box;
  size: number;
  fromTop: boolean;
  /** The index of the checker that is picked, and of the one that can be picked; -1 for none. */
  lifted: number;
  ready: number;
};

export const columnsOf = (look: BoardLook) => [...pointColumns(look), ...barColumns(look)];

function pointColumns(look: BoardLook): Column[] {
  const { position, measures, movable, selected, awaited } = look;
  return position.points.map((cell, point) => {
    const stack = pointStack(cell);
    // The checker that can be picked there has not landed yet.
    const last = awaited.includes(point) ? -1 : stack.seats.length - 1;
    return {
      key: `point ${point}`,
      stack,
      frame: pointFrame(measures, point),
      size: measures.checker,
      fromTop: isTop(point),
      lifted: selected === point ? last : -1,
      ready: selected !== point && movable?.has(point) ? last : -1,
    };
  });
}

function barColumns({ position, measures, barMovable, selected }: BoardLook): Column[] {
  return [0, 1].map((seat) => {
    const movable = barMovable === seat;
    return {
      key: `bar ${seat}`,
      stack: barStack(seat, position.bar[seat]),
      frame: barFrame(measures, seat),
      size: measures.barChecker,
      fromTop: seat === 1,
      lifted: movable && selected === 'bar' ? 0 : -1,
      ready: movable && selected !== 'bar' ? 0 : -1,
    };
  });
}
