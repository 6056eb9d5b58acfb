/*
 * Builds the fixed deck once, freezes it and indexes it by card id. Lookups and decoding hand back
 * these same card objects, so code elsewhere can compare cards by identity. A shuffle starts from
 * this order and returns a new deck with its audit.
 */
import {
  assertInput,
  exactRecord,
  isPlainRecord,
  SHUFFLE_ALGORITHM,
  type ShuffleAudit,
  shuffleDeterministically,
} from '@/cards/kernel';
import { type CardColor, COLOR_CARD_COLORS, type ColorCard } from '@/contracts/table/color-cards';

import { deepFreeze } from './freeze';

export const COLOR_DECK_VERSION = 'lumora-color-deck@1';
/**
 * Written out, not measured: four colours with 1 + 18 + 6 cards make 100, and two kinds of wild
 * card with four copies each add 8. It must change together with the deck below.
 */
export const COLOR_DECK_SIZE = 108;
export const COLOR_HAND_SIZE = 7;

export const CARD_COLORS = COLOR_CARD_COLORS;
export const COLORED_ACTIONS = ['skip', 'reverse', 'draw-two'] as const;
export const WILD_ACTIONS = ['wild', 'wild-draw-four'] as const;

/**
 * Copies are numbered from 1, and the number becomes the end of the card's id.
 */
const copies = <Item>(count: number, make: (copy: number) => Item): Item[] =>
  Array.from({ length: count }, (_, index) => make(index + 1));

/** The order must not change, or the same seed would deal other hands. */
const deck: ColorCard[] = deepFreeze([
  ...CARD_COLORS.flatMap((color) => [
    ...[0, 1, 2, 3, 4, 5, 6, 7, 8, 9].flatMap((rank) =>
      copies(rank === 0 ? 1 : 2, (copy): ColorCard => {
        return { id: `colors:${color}:number:${rank}:${copy}`, color, kind: 'number', rank };
      }),
    ),
    ...COLORED_ACTIONS.flatMap((kind) =>
      copies(2, (copy): ColorCard => ({ id: `colors:${color}:${kind}:${copy}`, color, kind })),
    ),
  ]),
  ...WILD_ACTIONS.flatMap((kind) =>
    copies(4, (copy): ColorCard => ({ id: `colors:${kind}:${copy}`, color: null, kind })),
  ),
]);

/**
 * Keys are `unknown` so that unchecked input can be looked up. A Map has no inherited entries, so
 * `__proto__` finds nothing.
 */
const deckById = new Map<unknown, ColorCard>(deck.map((card) => [card.id, card]));

export const createColorCardDeck = (): ColorCard[] => deepFreeze([...deck]);

export const isCardColor = (value: unknown): value is CardColor =>
  CARD_COLORS.includes(value as CardColor);

export function colorCardById(id: unknown): ColorCard {
  const card = deckById.get(id);
  assertInput(card !== undefined);
  return card;
}

/**
 * Returns the deck's own card for a record, and fails unless the record equals it in every field.
 */
export function decodeColorCard(value: unknown): ColorCard {
  assertInput(isPlainRecord(value));
  const card = colorCardById(value.id);
  if (value === card) return card;
  // The card found by id decides which fields are required: a number card has a `rank`, a skip has
  // none.
  const fields = exactRecord(value, Object.keys(card) as (keyof ColorCard)[]);
  for (const field of Object.keys(fields) as (keyof ColorCard)[]) {
    // Strict comparison, so a rank of '9' does not pass for 9.
    assertInput(fields[field] === card[field]);
  }
  return card;
}

/** What the card counts when it is left in a hand. */
export function colorCardPoints(value: unknown): number {
  const card = decodeColorCard(value);
  if (card.kind === 'number') return card.rank;
  // Wild cards count 50, coloured actions 20.
  return card.color === null ? 50 : 20;
}

export function shuffleColorCardDeck({ seedHex, nonce }: { seedHex: string; nonce: string }): {
  deck: ColorCard[];
  audit: ShuffleAudit;
} {
  const request = { algorithm: SHUFFLE_ALGORITHM, seedHex, nonce };
  // The deck can be passed without a copy, because a frozen array cannot be reordered in place.
  const { shuffled, audit } = shuffleDeterministically(deck, request);
  return deepFreeze({ deck: shuffled, audit });
}
