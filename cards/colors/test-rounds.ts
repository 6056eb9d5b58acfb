import type { ColorCard, ColorRules } from '@/contracts/table/color-cards';

import { applyColorAction } from './apply';
import { colorCardById, createColorCardDeck } from './deck';
import { type ColorRoundState, createColorRound } from './round';
import { decodeColorRoundState } from './round-snapshot';
import { COLOR_DEFAULT_RULES } from './rules';

export const seedHex = (seed: number): string => seed.toString(16).padStart(64, '0');

/** "red 5", "blue skip" or "wild". */
export function faceOf(card: ColorCard): string {
  if (card.color === null) return card.kind;
  return `${card.color} ${card.kind === 'number' ? card.rank : card.kind}`;
}

type Sketch = Partial<Omit<ColorRoundState, 'rules' | 'hands' | 'discard'>> & {
  rules?: Partial<ColorRules>;
  /** One text of faces for each seat: "red 5, wild". */
  hands: string[];
  discard: string;
  /** The whole draw pile. All other cards then lie under the top card of the discard pile. */
  pile?: string;
};

/**
 * Returns a round in progress. Cards that the sketch does not name are in the draw pile, unless it
 * has a `pile`.
 */
export function roundWith({ rules, hands, discard, pile, ...rest }: Sketch): ColorRoundState {
  const deck = createColorCardDeck().map((card) => card.id);
  const take = (faces: string) =>
    faces.split(', ').map((face) => {
      const found = deck.find((id) => faceOf(colorCardById(id)) === face)!;
      deck.splice(deck.indexOf(found), 1);
      return found;
    });

  const held = hands.map((faces) => take(faces));
  const laid = take(discard);
  const left = pile === undefined ? undefined : pile === '' ? [] : take(pile);
  const top = colorCardById(laid[laid.length - 1]);
  const start = createColorRound({
    roundId: 'test',
    mode: 'individual',
    playerCount: hands.length as ColorRoundState['playerCount'],
    dealer: 0,
    seedHex: seedHex(1),
    rules: { ...COLOR_DEFAULT_RULES, ...rules },
  });
  return decodeColorRoundState({
    ...start,
    turn: 0,
    direction: 1,
    pendingDraw: null,
    color: top.color ?? 'red',
    hands: held,
    drawPile: left ?? deck,
    discard: left ? [...deck, ...laid] : laid,
    ...rest,
  });
}

/** Lays the card with this face, or one of the deck when the seat does not hold it. */
export function lay(round: ColorRoundState, seat: number, face: string, choices = {}) {
  const has = (id: string) => faceOf(colorCardById(id)) === face;
  const cardId = round.hands[seat].find(has) ?? createColorCardDeck().find(({ id }) => has(id))?.id;
  return applyColorAction(round, seat, { type: 'play', cardId, ...choices });
}

export const handOf = (round: ColorRoundState, seat: number): string[] =>
  round.hands[seat].map((id) => faceOf(colorCardById(id)));
