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

/** Under the table: what else the player can do, the cards, and what they need to turn a little. */
export const HAND_ROW = { actions: 44, gap: 4, below: 8, edge: 6 };

export const handRowHeight = ({ h }: CardSize): number =>
  HAND_ROW.actions + HAND_ROW.gap + fanHeight(h) + HAND_ROW.below + HAND_ROW.edge;

/** The width of the coloured ring around the discard pile. */
export const COLOR_RING = 8;
/** A card is so much higher than wide. */
const HIGH = 1.42;
const SMALLEST = 34;
/** The colour, the direction and the last move, one under the other. */
const ALL_LINES = 92;
/** The colour alone, and each line that tells the last move. */
const COLOR_LINE = 26;
const NEWS_LINE = 17;
/** The least width for them beside the piles. */
const BESIDE = 150;
const GAP = 4;

type Corner = { left: number; top: number };

export type ColorFeltPlan = {
  card: CardSize;
  pile: Corner;
  discard: Corner;
  row: Box;
  /** Where the row of the piles has ended. */
  below: number;
  /** The lines stand beside the piles, for want of room below. */
  beside: boolean;
};

/** Where the two piles lie, for everything that is drawn on or flies to them. */
export function colorFeltSpots({ left, top, width, height }: Corner & Size): ColorFeltPlan {
  const wanted = Math.max(46, Math.min(78, Math.floor(width * 0.24), Math.floor(height * 0.4)));
  const room = height - 2 * COLOR_RING - GAP;
  const beside = room - wanted * HIGH < ALL_LINES && width - 3 * wanted >= 2 * BESIDE;
  const line = beside || room < SMALLEST * HIGH + COLOR_LINE ? 0 : COLOR_LINE;
  const w = Math.min(wanted, Math.max(SMALLEST, Math.floor((room - line) / HIGH)));
  const h = Math.round(w * HIGH);
  const toDiscard = w + 6 + Math.round(w * 0.42);
  const rowSize = { width: toDiscard + w + 2 * COLOR_RING, height: h + 2 * COLOR_RING };
  const spare = height - rowSize.height;
  const row = {
    left: left + Math.round((width - rowSize.width) / 2),
    top: top + Math.max(2, Math.round((spare - (beside ? 0 : ALL_LINES)) / 2)),
    ...rowSize,
  };
  return {
    card: { w, h },
    pile: { left: row.left, top: row.top + Math.round((row.height - h - 6) / 2) },
    discard: { left: row.left + toDiscard + COLOR_RING, top: row.top + COLOR_RING },
    row,
    below: row.top + row.height + GAP,
    beside,
  };
}

/** What there is room for: the colour, who comes next, and the last move in so many lines. */
export function linesFor({ beside, below }: ColorFeltPlan, bottom: number) {
  const room = bottom - below;
  if (beside || room >= ALL_LINES - GAP) return { color: true, next: true, news: 2 };
  return {
    color: room >= COLOR_LINE - GAP,
    next: false,
    news: Math.max(0, Math.min(2, Math.floor((room - COLOR_LINE) / NEWS_LINE))),
  };
}
