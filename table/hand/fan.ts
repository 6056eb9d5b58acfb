import type { PlayingCard, Suit } from '@/cards/trick/cards';
import type { Spot } from '@/table/geometry';

/** `z` is the drawing order: a card covers its left neighbour. */
export type FanSpot = Spot & { z: number };

/** How far a playable card stands above the others. */
export const FAN_LIFT = 18;
/** Cards turn about a point below the hand: this many card heights under their top edge. */
export const HAND_TURN_ORIGIN = 1.3;

const SUIT_GAP = 9;
const NARROWEST_STEP = 20;
const ARC = 9;
const TILT = 4;

type FanOptions = {
  /** The width of a card. */
  card: number;
  rtl: boolean;
  raised: readonly boolean[];
  /** Cards with the same key belong together. If there is room, a small gap parts the groups. */
  groups?: readonly unknown[];
};

/** Returns the place of each card of a hand, in the order of the hand. */
export function fan(
  count: number,
  width: number,
  { card, rtl, raised, groups }: FanOptions,
): FanSpot[] {
  const order = Array.from({ length: count }, (_, place) => (rtl ? count - 1 - place : place));
  const startsGroup = order.map(
    (index, place) =>
      place > 0 && groups !== undefined && groups[index] !== groups[order[place - 1]],
  );
  const breaks = startsGroup.filter(Boolean).length;
  const room = width - card;

  const stepWith = (gap: number) =>
    count > 1
      ? Math.min(Math.max(34, Math.round(card * 0.44)), (room - gap * breaks) / (count - 1))
      : 0;
  let gap = breaks > 0 ? SUIT_GAP : 0;
  if (breaks > 0 && stepWith(gap) < NARROWEST_STEP) {
    const spare = Math.floor((room - NARROWEST_STEP * (count - 1)) / breaks);
    gap = Math.max(0, Math.min(SUIT_GAP, spare));
  }
  const step = stepWith(gap);

  const spots: FanSpot[] = [];
  const middle = (count - 1) / 2;
  let x = (room - step * (count - 1) - gap * breaks) / 2;
  order.forEach((index, place) => {
    if (startsGroup[place]) x += gap;
    const turn = count > 1 ? (place - middle) / middle : 0;
    spots[index] = {
      left: Math.round(x),
      top: Math.round(FAN_LIFT + ARC * turn ** 2 - (raised[index] ? FAN_LIFT : 0)),
      rotate: Math.round(turn * TILT * 10) / 10,
      z: place,
    };
    x += step;
  });
  return spots;
}

export const fanHeight = (cardHeight: number): number => cardHeight + FAN_LIFT + ARC;

/** Black and red suits alternate, so that they are easy to tell apart. */
const HAND_SUITS: readonly Suit[] = ['spades', 'hearts', 'clubs', 'diamonds'];

export function sortHand<Card extends PlayingCard>(cards: readonly Card[]): Card[] {
  const place = ({ suit }: PlayingCard) => HAND_SUITS.indexOf(suit);
  return [...cards].sort((a, b) => place(a) - place(b) || b.rank - a.rank);
}
