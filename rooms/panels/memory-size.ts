import { clamp, type Size, WIDE_WINDOW } from '@/packages/ui/layout';

export const MEMORY_COLUMNS = 4;
/** The width of a card in relation to its height. */
export const CARD_SHAPE = 0.8;

const SMALLEST_CARD = 50;
const LARGEST_CARD = 100;
/** The height of all that stands above and below the cards: the title, the turn and a button. */
const SURROUNDINGS = 250;

/** Returns how wide all cards together may be, so that a laptop shows every row of them. */
export function memoryWidth(window: Size, cards: number): number {
  const rows = Math.ceil(cards / MEMORY_COLUMNS);
  const card =
    window.width >= WIDE_WINDOW
      ? ((window.height - SURROUNDINGS) / rows) * CARD_SHAPE
      : LARGEST_CARD;
  return Math.floor(MEMORY_COLUMNS * clamp(card, SMALLEST_CARD, LARGEST_CARD));
}
