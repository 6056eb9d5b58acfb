import type { TawlaPoint } from '@/games/tawla/rules/board';
import type { Box } from '@/table/geometry';

/** The measures of a board, which are all computed from its width. */
export type BoardMeasures = ReturnType<typeof measureBoard>;

const GAP = 2;
const THUMB = 44;
const TRAY_NUMBER = 26;
/**
 * How many checkers are drawn at most on a point, and on a half of the bar. When there are more,
 * the last one shows their number.
 */
const POINT_CAPACITY = 5;
const BAR_CAPACITY = 3;

export function measureBoard(side: number) {
  const inset = Math.round(side * 0.018);
  const tray = Math.round(side * 0.085);
  const bar = Math.round(side * 0.07);
  const point = (side - 2 * inset - tray - bar - 10) / 12;
  const checker = Math.floor(point * 0.92);
  const row = 5 * checker + 6;
  const middle = Math.round(checker * 0.55);
  const left = inset + 1;
  const barLeft = left + 6 * point + GAP;
  const right = barLeft + bar + GAP;
  return {
    side,
    inset,
    tray,
    bar,
    point,
    checker,
    row,
    middle,
    height: 2 * row + middle + 2 * inset,
    barChecker: Math.min(checker, bar - 4),
    trayMark: Math.max(2.5, (row - TRAY_NUMBER) / 15 - 1.5),
    left,
    barLeft,
    right,
    trayLeft: right + 6 * point + 2 * GAP,
  };
}

export const allPoints = Array.from({ length: 24 }, (_, index) => index + 1);

/** Points 13 to 24 hang from the top edge. */
export const isTop = (point: number) => point > 12;

export function pointFrame(board: BoardMeasures, point: number): Box {
  const column = isTop(point) ? point - 13 : 12 - point;
  return {
    left: (column < 6 ? board.left : board.right) + (column % 6) * board.point,
    top: isTop(point) ? board.inset : board.inset + board.row + board.middle,
    width: board.point,
    height: board.row,
  };
}

/** Seat 1 has the upper half of the bar and the upper tray. */
export function barFrame(board: BoardMeasures, seat: number): Box {
  const height = (board.height - 2 * board.inset) / 2;
  const top = seat === 1 ? board.inset : board.inset + height;
  return { left: board.barLeft, top, width: board.bar, height };
}

export function trayFrame(board: BoardMeasures, seat: number): Box {
  const top = seat === 1 ? board.inset : board.inset + board.row + board.middle;
  return { left: board.trayLeft, top, width: board.tray, height: board.row };
}

/**
 * Returns the touch area of a point. A point is narrower than a thumb, so one that can be played
 * also takes space from neighbours that cannot, and from the gap in the middle.
 */
export function pointTouch(
  board: BoardMeasures,
  point: number,
  isActive: (point: number) => boolean,
): Box {
  const frame = pointFrame(board, point);
  if (!isActive(point)) return frame;
  const lent = (next: number) =>
    isSameQuarter(point, next) && !isActive(next) ? board.point / 2 : 0;
  const [before, after] = isTop(point) ? [point - 1, point + 1] : [point + 1, point - 1];
  return {
    left: frame.left - lent(before),
    top: frame.top - (isTop(point) ? board.inset : board.middle / 2),
    width: frame.width + lent(before) + lent(after),
    height: frame.height + board.inset + board.middle / 2,
  };
}

const quarter = (point: number) => Math.ceil(point / 6);
const isSameQuarter = (one: number, other: number) => quarter(one) === quarter(other);

/**
 * Returns the touch area of an open tray: at least as wide as a thumb, unless the point beside it
 * can be played as well.
 */
export function trayTouch(board: BoardMeasures, seat: number, besideActive: boolean): Box {
  const { left, top, width, height } = trayFrame(board, seat);
  const outside = board.inset + 1;
  const inside = besideActive ? 4 : Math.max(4, THUMB - board.tray - outside);
  return {
    left: left - inside,
    top: seat === 1 ? top - outside : top,
    width: width + inside + outside,
    height: height + outside,
  };
}

export type Stack = {
  /** The seats of the checkers to draw, from the board's edge inwards. */
  seats: number[];
  /** Whether the first checker is trapped under the others. */
  pinned: boolean;
  /** The number on the last checker; null when all checkers are drawn. */
  number: number | null;
};

export function pointStack({ owner, count, pinned }: TawlaPoint): Stack {
  const trapped = pinned === -1 ? [] : [pinned];
  const all = [...trapped, ...Array.from({ length: count }, () => owner)];
  return {
    seats: all.slice(0, POINT_CAPACITY),
    pinned: pinned !== -1,
    number: all.length > POINT_CAPACITY ? count : null,
  };
}

export function barStack(seat: number, count: number): Stack {
  return {
    seats: Array.from({ length: Math.min(count, BAR_CAPACITY) }, () => seat),
    pinned: false,
    number: count > BAR_CAPACITY ? count : null,
  };
}

/** Returns the middle of the place that is `index` checkers away from the board's edge. */
export function placeInColumn(frame: Box, size: number, index: number, fromTop: boolean) {
  const away = size * (index + 0.5) + 1;
  return {
    x: frame.left + frame.width / 2,
    y: fromTop ? frame.top + away : frame.top + frame.height - away,
  };
}

/**
 * Returns the middle of the place above `below` checkers on a point, or of the last place when the
 * point is full.
 */
export function placeOnPoint(board: BoardMeasures, point: number, below: number) {
  const index = Math.min(below, POINT_CAPACITY - 1);
  return placeInColumn(pointFrame(board, point), board.checker, index, isTop(point));
}

/** Returns the middle of the place above `below` checkers of the seat on the bar. */
export function placeOnBar(board: BoardMeasures, seat: number, below: number) {
  const index = Math.min(below, BAR_CAPACITY - 1);
  return placeInColumn(barFrame(board, seat), board.barChecker, index, seat === 1);
}

export const checkersOnPoint = ({ count, pinned }: TawlaPoint) => count + (pinned === -1 ? 0 : 1);
