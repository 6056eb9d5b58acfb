import { clamp, type Size, WIDE_WINDOW } from '@/packages/ui/layout';

export const MEMORY_COLUMNS = 4;
/** The width of a card in relation to its height. */
export const CARD_SHAPE = 0.8;

const SMALLEST_CARD = 50;
const LARGEST_CARD = 100;
/** The height of all that stands above and below the cards: the title, the turn and a button. */
const SURROUNDINGS = 257;
/** On a phone, the page scrolls until only the scores are left of what stands above the turn. */
const PHONE_SURROUNDINGS = 195;

/** Returns how wide all cards together may be, so that every row of them is in sight. */
export function memoryWidth({ width, height }: Size, cards: number): number {
  const rows = Math.ceil(cards / MEMORY_COLUMNS);
  const surroundings = width >= WIDE_WINDOW ? SURROUNDINGS : PHONE_SURROUNDINGS;
  const card = ((height - surroundings) / rows) * CARD_SHAPE;
  return Math.floor(MEMORY_COLUMNS * clamp(card, SMALLEST_CARD, LARGEST_CARD));
}
