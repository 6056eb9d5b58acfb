import { type Size, tablePresentationScale } from '@/packages/ui/layout';

const SIDES = ['bottom', 'right', 'top', 'left'] as const;
/** Where a seat is drawn. During a game, the player at this phone sits at the bottom. */
export type TableSide = (typeof SIDES)[number];

export type Point = { x: number; y: number };
export type CardSize = { w: number; h: number };
export type Box = Size & { left: number; top: number };
export type SeatBox = Omit<Box, 'height'>;
/** Where a card lies, and its tilt in degrees. */
export type Spot = { left: number; top: number; rotate: number };

export type TableGeometry = {
  height: number;
  felt: { top: number; height: number };
  /** The width of the seats at the left and right. */
  side: number;
  seats: Record<TableSide, SeatBox>;
  /** The area that the seats leave free. */
  box: Box;
  /** The point that the cards of a trick lie around. */
  center: Point;
  scale: number;
  presentationScale: number;
};

/**
 * A free area at least this wide holds all bid buttons, or all contracts, in one row, far below the
 * seat at the top.
 */
export const ONE_ROW_WIDTH = 368;
/**
 * A free area at least this high holds the bid buttons in four rows, below a top seat with two rows
 * of chips.
 */
export const FOUR_ROWS_HEIGHT = 248;

/** The space over a seat's face. */
export const FACE_TOP = 16;
const TOP_CLEAR = 6;
const TALLEST_FELT = 1.42;

export function placeOf(seat: number, selfSeat: number): TableSide {
  return SIDES[(seat - selfSeat + 4) % 4];
}

/**
 * Returns the diameter of a face; `narrow` is for the left and right seats of a table with
 * `narrowSides`.
 */
export function tableFaceSize(side: TableSide, narrow = false, scale = 1): number {
  return Math.round((narrow ? 48 : side === 'bottom' ? 58 : 56) * scale);
}

/**
 * Returns the height of a seat with nothing below its name. At the bottom it includes one row of
 * chips, so that the table does not move when the first chip appears.
 */
export function seatHeight(side: 'top' | 'bottom', scale: number): number {
  const tag = side === 'bottom' ? 23 : 0;
  return Math.round(FACE_TOP + tableFaceSize(side, false, scale) + 16 * scale + tag);
}

/** Returns the upper corner of a face at which its clock shows the seconds. */
export const clockCorner = (side: TableSide) => (side === 'right' ? 'right' : 'left');

type TableMeasures = {
  width: number;
  /** Without it the table is as high as it needs to be. */
  height?: number;
  /** The heights of the top and bottom seats, with everything that hangs below them. */
  top?: number;
  bottom?: number;
  narrowSides?: boolean;
};

export function tableGeometry({
  width,
  height: given,
  top = 0,
  bottom = 0,
  narrowSides = false,
}: TableMeasures): TableGeometry {
  const scale = tablePresentationScale(width, given);
  const side = Math.round((narrowSides ? 68 : width >= 340 ? 88 : 80) * scale);
  const seatWidth = Math.min(Math.round(150 * scale), width - 2 * side);
  const rows =
    given === undefined ? freeRows(width, top, bottom) : fixedRows(width, given, top, bottom);
  const { height, felt, topSeat, bottomSeat, boxTop, sideRise } = rows;

  const feltMiddle = felt.top + felt.height / 2;
  const sideTop = Math.round(feltMiddle - sideRise);
  const middle = (width - seatWidth) / 2;
  const box = {
    left: side + 4,
    top: boxTop,
    width: width - 2 * side - 8,
    height: bottomSeat - 2 - boxTop,
  };
  return {
    height,
    felt,
    side,
    seats: {
      top: { left: middle, top: topSeat, width: seatWidth },
      bottom: { left: middle, top: bottomSeat, width: seatWidth },
      left: { left: 0, top: sideTop, width: side },
      right: { left: width - side, top: sideTop, width: side },
    },
    box,
    center: { x: width / 2, y: given === undefined ? feltMiddle : box.top + box.height / 2 },
    scale: Math.min(1, width / 362),
    presentationScale: scale,
  };
}

function freeRows(width: number, top: number, bottom: number) {
  const felt = { top: 24, height: Math.max(Math.round(width * 1.1), 384) };
  const feltEnd = felt.top + felt.height;
  const bottomSeat = feltEnd - 90;
  return {
    height: Math.max(feltEnd, bottomSeat + bottom),
    felt,
    topSeat: 0,
    bottomSeat,
    boxTop: Math.max(102, top + 4),
    sideRise: 58,
  };
}

function fixedRows(width: number, height: number, top: number, bottom: number) {
  const feltTop = Math.max(6, 6 + Math.round(top * 0.4));
  const bottomSeat = height - bottom;
  const feltEnd = Math.min(height, bottomSeat + Math.round(bottom * 0.4));
  // On a tall phone the felt stops growing, so that it stays an oval, and the seats move in towards
  // it.
  const tallest = Math.round(width * TALLEST_FELT);
  const feltHeight = Math.max(0, Math.min(feltEnd - feltTop, tallest));
  const moved = Math.max(0, Math.floor((feltEnd - feltTop - tallest) / 2));
  const topSeat = TOP_CLEAR + moved;
  return {
    height,
    felt: { top: feltTop + moved, height: feltHeight },
    topSeat,
    bottomSeat: bottomSeat - moved,
    boxTop: topSeat + top + 4,
    sideRise: 60,
  };
}

const TILTS: Record<TableSide, number> = { top: -4, left: -10, right: 9, bottom: 3 };

/** Returns the place of a card that was played from this side. */
export function trickSpot(side: TableSide, { box, center }: TableGeometry, size: CardSize): Spot {
  const x = Math.min(box.width / 2 - size.w / 2 + 8, size.w * 1.08);
  const y = Math.min(box.height / 2 - size.h / 2, size.h * 0.62);
  // In a low, wide area the cards of the top and the bottom would cover each other, so all four lie
  // side by side.
  const inRow = y < size.h / 2 && box.width >= 5 * size.w;
  const half = inRow ? size.w * 0.54 : 0;
  const across = { left: -x - half, right: x + half, top: -half, bottom: half }[side];
  const down = { top: -y, bottom: y, left: 0, right: 0 }[side];
  return {
    left: Math.round(center.x + across - size.w / 2),
    top: Math.round(center.y + down - size.h / 2),
    rotate: TILTS[side],
  };
}

/** Where a speech bubble stands, and where on it the tail is that points to the speaker. */
export type BubbleSpot = {
  left?: number;
  right?: number;
  top?: number;
  bottom?: number;
  maxWidth: number;
  tail: { side: 'left' | 'down'; at: number };
};

/** Returns null for the seat at the bottom: the player at this phone needs no speech bubble. */
export function bubbleSpot(
  side: TableSide,
  { seats, center, height }: TableGeometry,
  width: number,
  trickWidth = 54,
): BubbleSpot | null {
  if (side === 'bottom') return null;
  if (side === 'top') {
    const left = Math.round(width / 2 + 44);
    return {
      left,
      top: seats.top.top + 2,
      maxWidth: Math.max(96, width - left - 6),
      tail: { side: 'left', at: 20 },
    };
  }
  const seat = seats[side];
  return {
    [side]: 4,
    bottom: Math.round(height - seat.top + 8),
    maxWidth: Math.max(104, Math.min(150, Math.round(center.x - trickWidth / 2 - 18))),
    tail: { side: 'down', at: Math.round(seat.width / 2 - 10) },
  };
}
