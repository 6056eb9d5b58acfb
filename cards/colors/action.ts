/*
 * Turns an unknown value into a typed action of a game with coloured cards, building a new object
 * from the checked fields instead of passing the input on. The type decides the path: a play and a
 * catch carry data, and what remains must be one of four types without any.
 */
import { assertInput, exactRecord, isPlainRecord, oneOf, wholeNumber } from '@/cards/kernel';
import type { CardColor } from '@/contracts/table/color-cards';

import { isCardColor } from './deck';

export type ColorPlay = {
  type: 'play';
  cardId: string;
  /** The colour chosen for a wild card. */
  color?: CardColor;
  /** Whether the player calls the last card while laying this one. */
  declareOne?: boolean;
  /** The seat to swap hands with, when a seven does that. */
  swapWith?: number;
};

export type ColorAction =
  | { type: 'draw' | 'pass' | 'declare' | 'challenge' }
  | { type: 'catch'; target: number }
  | ColorPlay;

const seatNumber = (value: unknown): number => wholeNumber(value, Number.MIN_SAFE_INTEGER);

export function decodeColorAction(value: unknown): ColorAction {
  assertInput(isPlainRecord(value));
  if (value.type === 'play') return decodePlay(value);
  if (value.type === 'catch') {
    return { type: 'catch', target: seatNumber(exactRecord(value, ['type', 'target']).target) };
  }
  const { type } = exactRecord(value, ['type']);
  return { type: oneOf(type, ['draw', 'pass', 'declare', 'challenge']) };
}

function decodePlay(value: Record<string, unknown>): ColorPlay {
  // A key that is present with the value undefined counts as given, so it goes through its check
  // instead of being taken as left out.
  const options = ['color', 'declareOne', 'swapWith'].filter((key) => Object.hasOwn(value, key));
  const { cardId, color, declareOne, swapWith } = exactRecord(value, [
    'type',
    'cardId',
    ...options,
  ]);
  assertInput(typeof cardId === 'string');
  // Options are added one by one, so one that was not sent is absent from the action, not
  // undefined.
  const action: ColorPlay = { type: 'play', cardId };
  if (options.includes('color')) {
    assertInput(isCardColor(color));
    action.color = color;
  }
  if (options.includes('declareOne')) action.declareOne = oneOf(declareOne, [true, false]);
  if (options.includes('swapWith')) action.swapWith = seatNumber(swapWith);
  return action;
}
