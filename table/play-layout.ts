import { type Size, tablePresentationScale } from '@/packages/ui/layout';

import type { CardSize } from './geometry';
import { fanHeight } from './hand/fan';

/** The cards in the hand shrink, as far as they can, to leave the table this height. */
const TABLE_HEIGHT = 380;
const SMALLEST_CARD = 52;
/** A table screen is at least this high. In a lower window, such as a phone on its side, it scrolls. */
export const SHORTEST_SCREEN = 560;
const CUE = 30;
const GAP = 4;

const cardOf = (w: number): CardSize => ({ w, h: Math.round(w * 1.4) });
const fanSpace = (card: CardSize) => fanHeight(card.h) + 16;

/** Returns the size of a card in the hand on a screen that is high enough. */
function handCard(width: number): CardSize {
  const base = Math.max(60, Math.min(78, Math.floor(60 + (width - 312) / 5)));
  return cardOf(Math.round(base * tablePresentationScale(width)));
}

/** In a wide window, the smallest card grows like everything else, unless the table needs the room. */
const smallestCard = ({ width, height }: Size): number =>
  SMALLEST_CARD * (height > SHORTEST_SCREEN ? tablePresentationScale(width) : 1);

type Screen = Size & {
  bar?: number;
  /**
   * Returns the least height of the hand's row, which may hold controls beside cards of this size.
   */
  minHand?: (card: CardSize) => number;
};

/** Shares the height of the screen between the bar, the table, the cue line and the hand. */
export function playLayout({ width, height, bar = 86, minHand }: Screen) {
  const rest = height - bar - CUE - 3 * GAP;
  const smallest = smallestCard({ width, height });
  let card = handCard(width);
  while (rest - fanSpace(card) < TABLE_HEIGHT && card.w > smallest) card = cardOf(card.w - 2);
  const hand = Math.max(fanSpace(card), Math.ceil(minHand?.(card) ?? 0));
  return { bar, cue: CUE, gap: GAP, card, hand, table: rest - hand };
}

/**
 * Returns how much of a partly hidden card must stay in sight to read its `rank`, or, as `full`,
 * its suit as well.
 */
export function cardIndex(width: number): { rank: number; full: number } {
  const factor = Math.min(1.25, Math.max(0.85, width / 54));
  const rank = 3 + Math.round(17 * factor) + 2;
  return { rank, full: rank + Math.round(13 * factor) + 2 };
}

/**
 * The heights of the rows in the bar over the table, the padding around them and the gap between
 * them.
 */
export const BAR_ROW = { title: 42, scores: 42, strip: 34, pad: 5, gap: 4 };

export function barHeight({ scores, strip }: { scores: boolean; strip: boolean }): number {
  const rows = [
    BAR_ROW.title,
    ...(scores ? [BAR_ROW.scores] : []),
    ...(strip ? [BAR_ROW.strip] : []),
  ];
  const content = rows.reduce((sum, row) => sum + row, 0);
  return content + BAR_ROW.gap * (rows.length - 1) + 2 * BAR_ROW.pad;
}
