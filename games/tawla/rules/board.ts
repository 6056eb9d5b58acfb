/**
 * The board has the absolute points 1 to 24. Each seat also has its own, relative numbering: its
 * checkers travel from its point 24 down to its point 1, and then off the board.
 */

export type TawlaVariant = 'frangi' | 'mahbusa';

/** A number for each seat. */
export type TawlaPair = readonly [number, number];

export type TawlaPoint = {
  /** The seat whose checkers stand here, -1 when there are none. */
  readonly owner: number;
  readonly count: number;
  /** The seat of the one checker trapped under them, or -1. */
  readonly pinned: number;
};

export type TawlaPosition = {
  /** By absolute number; 0 and 25 are always empty. */
  points: readonly TawlaPoint[];
  bar: TawlaPair;
  off: TawlaPair;
};

export const TAWLA_CHECKERS = 15;
/** The `from` of a step that brings a checker in from the bar. */
export const TAWLA_BAR = 25;
/** The `to` of a step that bears a checker off. */
export const TAWLA_OFF = 0;

export const emptyPoint: TawlaPoint = { owner: -1, count: 0, pinned: -1 };

export const opponent = (seat: number) => (seat === 0 ? 1 : 0);

export const relPoint = (seat: number, point: number) => (seat === 0 ? point : 25 - point);

export function absPoint(seat: number, relative: number): number {
  return relative === TAWLA_BAR || relative === TAWLA_OFF ? relative : relPoint(seat, relative);
}

/**
 * Returns the absolute point on which a step ends, or null when it bears a checker off. No screen
 * uses it.
 */
export function tawlaLandingPoint(seat: number, { to }: { to: number }): number | null {
  return to === TAWLA_OFF ? null : absPoint(seat, to);
}

const starts: Record<TawlaVariant, Record<number, number>> = {
  frangi: { 24: 2, 13: 5, 8: 3, 6: 5 },
  mahbusa: { 24: TAWLA_CHECKERS },
};

export function startPosition(variant: TawlaVariant): TawlaPosition {
  const start = starts[variant];
  const points = Array.from({ length: 26 }, (_, point) => {
    const owner = [0, 1].find((seat) => relPoint(seat, point) in start);
    return owner === undefined
      ? emptyPoint
      : { owner, count: start[relPoint(owner, point)], pinned: -1 };
  });
  return { points, bar: [0, 0], off: [0, 0] };
}

/** Returns how many pips the seat's checkers still have to go, all together. */
export function pipCount({ points, bar }: TawlaPosition, seat: number): number {
  return points.reduce(
    (pips, point, index) => pips + relPoint(seat, index) * checkersOn(point, seat),
    TAWLA_BAR * bar[seat],
  );
}

export function checkersOf({ points, bar, off }: TawlaPosition, seat: number): number {
  return points.reduce((sum, point) => sum + checkersOn(point, seat), bar[seat] + off[seat]);
}

function checkersOn({ owner, count, pinned }: TawlaPoint, seat: number): number {
  if (owner === seat) return count;
  return pinned === seat ? 1 : 0;
}
