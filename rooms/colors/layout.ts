import type { Size } from '@/packages/ui/layout';
import type { Box, CardSize } from '@/table/geometry';
import { fan, fanHeight, type FanSpot } from '@/table/hand/fan';

/** The least visible width by which a player still recognises a card. */
const MIN_STRIP = 20;
const SMALLER = 0.74;
const SECOND_ROW = 0.46;

type ColorHandPlan = {
  spots: FanSpot[];
  /** The size of each card. */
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

/** Lays the cards out in one fan, or in two smaller ones if too little of a card would show. */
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

/**
 * The heights in the row under the table. `actions` is for the buttons, `below` for the lower
 * corners of tilted cards.
 */
export const HAND_ROW = { actions: 44, gap: 4, below: 8, edge: 6 };

export const handRowHeight = ({ h }: CardSize): number =>
  HAND_ROW.actions + HAND_ROW.gap + fanHeight(h) + HAND_ROW.below + HAND_ROW.edge;

/** How far the coloured ring around the discard pile reaches beyond the cards. */
export const COLOR_RING = 8;
/** A card's height as a multiple of its width. */
const CARD_RATIO = 1.42;
const SMALLEST = 34;
/** The height of the texts on the colour, the direction and the last move, one under the other. */
const ALL_TEXTS_HEIGHT = 92;
/** The heights of the text on the colour, and of each line that tells the last move. */
const COLOR_LINE = 26;
const NEWS_LINE = 17;
/** The texts stand beside the piles only where about this much width is free on each side. */
const LEAST_TEXT_WIDTH = 150;
const GAP = 4;

type Corner = { left: number; top: number };

export type ColorFeltPlan = {
  card: CardSize;
  pile: Corner;
  discard: Corner;
  row: Box;
  /** Where the space below the piles begins. */
  below: number;
  /** Whether the texts stand beside the piles, because there is no room for them below. */
  beside: boolean;
};

/** Returns where the two piles lie, for everything that is drawn on them or flies to them. */
export function colorFeltSpots({ left, top, width, height }: Corner & Size): ColorFeltPlan {
  const wanted = Math.max(46, Math.min(78, Math.floor(width * 0.24), Math.floor(height * 0.4)));
  const space = height - 2 * COLOR_RING - GAP;
  const beside =
    space - wanted * CARD_RATIO < ALL_TEXTS_HEIGHT && width - 3 * wanted >= 2 * LEAST_TEXT_WIDTH;
  const line = beside || space < SMALLEST * CARD_RATIO + COLOR_LINE ? 0 : COLOR_LINE;
  const w = Math.min(wanted, Math.max(SMALLEST, Math.floor((space - line) / CARD_RATIO)));
  const h = Math.round(w * CARD_RATIO);
  const toDiscard = w + 6 + Math.round(w * 0.42);
  const rowSize = { width: toDiscard + w + 2 * COLOR_RING, height: h + 2 * COLOR_RING };
  const spare = height - rowSize.height;
  const row = {
    left: left + Math.round((width - rowSize.width) / 2),
    top: top + Math.max(2, Math.round((spare - (beside ? 0 : ALL_TEXTS_HEIGHT)) / 2)),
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

/** Returns which texts there is room for. `news` is the number of lines for the last move. */
export function textsThatFit({ beside, below }: ColorFeltPlan, bottom: number) {
  const space = bottom - below;
  if (beside || space >= ALL_TEXTS_HEIGHT - GAP) return { color: true, next: true, news: 2 };
  return {
    color: space >= COLOR_LINE - GAP,
    next: false,
    news: Math.max(0, Math.min(2, Math.floor((space - COLOR_LINE) / NEWS_LINE))),
  };
}
