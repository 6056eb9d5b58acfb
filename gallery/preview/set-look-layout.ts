import { clamp } from '@/packages/ui/layout';

const side = (value: number, otherwise: number, least: number) =>
  Number.isFinite(value) && value > 0 ? Math.max(least, value) : otherwise;

/** A point in the drawing of the table, in pixels from the top left corner. */
type Point = { x: number; y: number };

export type SetLookGeometry = {
  width: number;
  height: number;
  /** The height that is kept free at the top, limited to a third of the table's height. */
  top: number;
  felt: Point & { w: number; h: number };
  center: Point;
  /** The size of a card that lies on the felt. */
  trick: { w: number; h: number };
  /** The player's cards: `y` is their top edge, `step` the distance from one card to the next. */
  hand: { w: number; h: number; y: number; step: number };
  /** Where the player's name plate stands, at the near edge of the felt. */
  you: Point;
};

/** Returns the size and the place of everything on the table. */
export function setLookLayout(width: number, height: number, top = 0): SetLookGeometry {
  const w = side(width, 360, 200);
  const h = side(height, 440, 240);
  const free = clamp(Number.isFinite(top) ? top : 0, 0, h / 3);
  const room = h - free;

  const feltWidth = Math.round(Math.min(0.84 * w, 520));
  const felt = {
    x: Math.round((w - feltWidth) / 2),
    y: Math.round(free + 0.1 * room),
    w: feltWidth,
    h: Math.round(Math.min(0.7 * feltWidth, 0.5 * room)),
  };
  const center = { x: Math.round(w / 2), y: Math.round(felt.y + felt.h / 2) };
  const trickWidth = clamp(Math.round(0.15 * felt.w), 30, 54);
  const handWidth = clamp(Math.round(0.15 * w), 40, 64);
  const handHeight = Math.round(1.42 * handWidth);
  return {
    width: w,
    height: h,
    top: free,
    felt,
    center,
    trick: { w: trickWidth, h: Math.round(1.4 * trickWidth) },
    hand: {
      w: handWidth,
      h: handHeight,
      y: Math.round(Math.min(h - handHeight - 12, felt.y + felt.h + 30)),
      step: Math.round(0.62 * handWidth),
    },
    you: { x: center.x, y: felt.y + felt.h - 2 },
  };
}
