import type { PlayingCard } from '@/cards/trick/cards';
import type { Locale } from '@/contracts/locales';
import type { CardSize } from '@/table/geometry';

import type { FanSpot } from './fan';

export type HeldCard = PlayingCard & {
  /** Stays the same when the card moves from the hand to the felt. */
  id: string;
  legal: boolean;
};

/** Everything that a card of the hand is drawn from. */
export type HandCardLook = CardSize & {
  card: HeldCard;
  spot: FanSpot;
  /** How much of the card's width stays in sight at least. Its neighbour may hide the rest. */
  strip: number;
  lang: Locale;
  interactive: boolean;
  busy: boolean;
  reduced: boolean;
};

/** Returns the function that tells whether two records have these fields in common. */
export const sameFields =
  <Value>(...keys: (keyof Value)[]) =>
  (a: Value, b: Value) =>
    keys.every((key) => a[key] === b[key]);

const sameCard = sameFields<HeldCard>('id', 'suit', 'rank', 'legal');
export const sameSpot = sameFields<FanSpot>('left', 'top', 'rotate', 'z');
const sameRest = sameFields<HandCardLook>(
  'w',
  'h',
  'strip',
  'lang',
  'interactive',
  'busy',
  'reduced',
);

/**
 * Whether a card of the hand looks the same as before. The table changes with every move, but most
 * cards of the hand need not be drawn again.
 */
export const sameHandCard = (a: HandCardLook, b: HandCardLook): boolean =>
  sameCard(a.card, b.card) && sameSpot(a.spot, b.spot) && sameRest(a, b);
