/*
 * Prepares the player's own hand: the order of its cards, the choice a tapped card still needs,
 * and the data of the play. `cardIntent` decides whether a colour or seat must be asked for, and
 * `playPayload` then takes that answer.
 */
import {
  COLOR_CARD_COLORS,
  type ColorCard,
  type CardColor,
  type ColorCardsView,
} from '@/contracts/table/color-cards';

export type ColorHandEntry = ColorCardsView['round']['hand'][number];

/** Actions sent to the service name a colour by its position in this list. */
export const COLOR_ORDER = COLOR_CARD_COLORS;

/**
 * The order of this list is the order of the kinds within a colour.
 */
const KINDS: readonly ColorCard['kind'][] = [
  'number',
  'skip',
  'reverse',
  'draw-two',
  'wild',
  'wild-draw-four',
];

/**
 * Wild cards get the place after the last colour, since `indexOf` would give -1 and put them
 * first.
 */
const colorPlace = ({ color }: ColorCard) =>
  color === null ? COLOR_ORDER.length : COLOR_ORDER.indexOf(color);

const rankOf = (card: ColorCard) => (card.kind === 'number' ? card.rank : 0);

/**
 * Sorts a copy, as the hand belongs to the view. The id settles ties, so two equal cards do not
 * change places between updates.
 */
export function sortColorHand(hand: readonly ColorHandEntry[]): ColorHandEntry[] {
  return [...hand].sort(
    ({ card: a }, { card: b }) =>
      colorPlace(a) - colorPlace(b) ||
      KINDS.indexOf(a.kind) - KINDS.indexOf(b.kind) ||
      rankOf(a) - rankOf(b) ||
      (a.id < b.id ? -1 : 1),
  );
}

/**
 * What the player still has to choose before a card is played: nothing, a colour, or a player to
 * swap hands with.
 */
export type ColorCardIntent =
  { kind: 'play' | 'color'; cardId: string } | { kind: 'swap'; cardId: string; targets: number[] };

export function cardIntent(
  { phase, rules, round }: ColorCardsView,
  cardId: string,
): ColorCardIntent | null {
  const entry = round.hand.find(({ card }) => card.id === cardId);
  // An unknown id, a card that may not be played and a round that is not running all end here.
  if (!entry?.legal || phase !== 'playing') return null;
  const { card } = entry;
  if (card.color === null) return { kind: 'color', cardId };
  const swaps = rules.sevenZero && card.kind === 'number' && card.rank === 7;
  // A 7 played as the last card leaves no hand to swap, so it needs no target.
  if (!swaps || round.hand.length === 1) return { kind: 'play', cardId };
  const targets = [...round.handCounts.keys()].filter((seat) => seat !== round.selfSeat);
  return { kind: 'swap', cardId, targets };
}

export type ColorPlayPayload = { cardId: string; choice?: number; seat?: number };

/**
 * A colour is a non-empty string and can be tested directly, but seat 0 is falsy and needs the
 * check for undefined.
 */
export const playPayload = (
  cardId: string,
  { color, swapWith }: { color?: CardColor; swapWith?: number } = {},
): ColorPlayPayload => ({
  cardId,
  ...(color && { choice: COLOR_ORDER.indexOf(color) }),
  ...(swapWith !== undefined && { seat: swapWith }),
});
