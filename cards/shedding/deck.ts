import { assertInput, type DeckCard, oneOf, readOrFail, wholeNumber } from '@/cards/kernel';

export const SHEDDING_DECK_ID = 'lumora-shedding-deck-v1';
export const SHEDDING_DECK_SIZE = 52;
export const SHEDDING_CATEGORIES = ['arc', 'knot', 'ray', 'drop'] as const;
export const SHEDDING_ACTIONS = ['reverse', 'skip', 'gather'] as const;

export type SheddingCategory = (typeof SHEDDING_CATEGORIES)[number];
export type SheddingAction = (typeof SHEDDING_ACTIONS)[number];

/** What a card shows. The public state and public events hold this instead of the card's id. */
export type SheddingCardIdentity =
  | { category: SheddingCategory; kind: 'number'; rank: number }
  | { category: SheddingCategory; kind: 'action'; action: SheddingAction };

const ranks = Array.from({ length: 10 }, (_, index) => String(index + 1));

/**
 * Returns the cards in a fixed order. It must not change: together with the seed it decides the
 * hands of every deal.
 */
export function createSheddingDeck(): DeckCard[] {
  return SHEDDING_CATEGORIES.flatMap((suit) => {
    const card = (kind: string, rank: string, tags: string[]): DeckCard => {
      return { id: `shedding-${suit}-${kind}-${rank}`, deckId: SHEDDING_DECK_ID, rank, suit, tags };
    };
    return [
      ...ranks.map((rank) => card('number', rank, ['number'])),
      ...SHEDDING_ACTIONS.map((action) => card('action', action, ['action', action])),
    ];
  });
}

export function identityOf({ suit, rank, tags }: DeckCard): SheddingCardIdentity {
  return readOrFail('snapshot_corrupt', () => {
    const category = oneOf(suit, SHEDDING_CATEGORIES);
    if (tags.length === 1 && tags[0] === 'number') {
      return { category, kind: 'number', rank: wholeNumber(Number(rank), 1, 10) };
    }
    assertInput(tags.length === 2 && tags[0] === 'action' && tags[1] === rank);
    return { category, kind: 'action', action: oneOf(rank, SHEDDING_ACTIONS) };
  });
}

/**
 * Whether a card may be laid on `top`: it needs the same category or the same number. An action
 * card fits only by its category.
 */
export function isLegalPlay(card: SheddingCardIdentity, top: SheddingCardIdentity): boolean {
  return (
    card.category === top.category ||
    (card.kind === 'number' && top.kind === 'number' && card.rank === top.rank)
  );
}
