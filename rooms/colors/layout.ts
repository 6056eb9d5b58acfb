import type { Size } from '@/packages/ui/layout';
import type { Box, CardSize } from '@/table/geometry';
import { fan, fanHeight, type FanSpot } from '@/table/hand/fan';

/** The narrowest strip of a card that still shows what it is. */
const MIN_STRIP = 20;
const SMALLER = 0.74;
const SECOND_ROW = 0.46;

type ColorHandPlan = {
  spots: FanSpot[];
  /** Of a card. */
  size: CardSize;
  rows: 1 | 2;
  height: number;
};

type HandOptions = {
  card: CardSize;
  rtl: boolean;
  raised: readonly boolean[];
  groups: readonly string[];
};

/** One fan, or two smaller ones when the cards would hide each other. */
export function colorHandLayout(count: number, width: number, options: HandOptions): ColorHandPlan {
  const { card, rtl, raised, groups } = options;
  const row = (from: number, to: number, { w }: CardSize) =>
    fan(to - from, width, {
      card: w,
      rtl,
      raised: raised.slice(from, to),
      groups: groups.slice(from, to),
    });

  const single = row(0, count, card);
  const lefts = single.map(({ left }) => left).sort((a, b) => a - b);
  if (lefts.every((left, at) => at === 0 || left - lefts[at - 1] >= MIN_STRIP)) {
    return { spots: single, size: card, rows: 1, height: fanHeight(card.h) };
  }

  const size = { w: Math.round(card.w * SMALLER), h: Math.round(card.h * SMALLER) };
  const first = Math.ceil(count / 2);
  const lower = Math.round(size.h * SECOND_ROW);
  const second = row(first, count, size).map((spot) => ({
    ...spot,
    top: spot.top + lower,
    z: spot.z + first,
  }));
  const spots = [...row(0, first, size), ...second];
  return { spots, size, rows: 2, height: fanHeight(size.h) + lower };
}

/** The width of the coloured ring around the discard pile. */
export const COLOR_RING = 8;
/** What stands under the piles: the colour, the direction and the last move. */
const LINES_BELOW = 92;

type Corner = { left: number; top: number };

export type ColorFeltPlan = {
  card: CardSize;
  pile: Corner;
  discard: Corner;
  row: Box;
  /** Where the row of the piles has ended. */
  below: number;
};

/** Where the two piles lie, for everything that is drawn on or flies to them. */
export function colorFeltSpots({ left, top, width, height }: Corner & Size): ColorFeltPlan {
  const w = Math.max(46, Math.min(78, Math.floor(width * 0.24), Math.floor(height * 0.4)));
  const h = Math.round(w * 1.42);
  const toDiscard = w + 6 + Math.round(w * 0.42);
  const rowSize = { width: toDiscard + w + 2 * COLOR_RING, height: h + 2 * COLOR_RING };
  const row = {
    left: left + Math.round((width - rowSize.width) / 2),
    top: top + Math.max(2, Math.round((height - rowSize.height - LINES_BELOW) / 2)),
    ...rowSize,
  };
  return {
    card: { w, h },
    pile: { left: row.left, top: row.top + Math.round((row.height - h - 6) / 2) },
    discard: { left: row.left + toDiscard + COLOR_RING, top: row.top + COLOR_RING },
    row,
    below: row.top + row.height + 4,
  };
}
