import type { CardSize, Point, Spot } from '@/table/geometry';

import type { Drag } from './drag';
import { HAND_TURN_ORIGIN } from './fan';

/** Where a card played from the hand comes to lie on the table. */
export type LandingSlot = Spot & CardSize;

/** The distance from the point about which a card turns to its middle, in card heights. */
const MIDDLE = HAND_TURN_ORIGIN - 0.5;

type Landing = { card: CardSize; rest: { left: number; top: number }; slot: LandingSlot };

/**
 * Returns how a card of the hand must be moved and scaled to lie exactly on the slot, once it is
 * turned as the slot is.
 */
export function landingOffset({ card, rest, slot }: Landing): Point & { scale: number } {
  const scale = slot.h / card.h;
  const reach = card.h * MIDDLE * scale;
  const angle = (slot.rotate * Math.PI) / 180;
  const across = slot.left + slot.w / 2 - (rest.left + card.w / 2);
  const down = slot.top + slot.h / 2 - (rest.top + card.h * HAND_TURN_ORIGIN);
  return {
    // Adding 0 makes a plain 0 of -0.
    x: Math.round(across - reach * Math.sin(angle)) + 0,
    y: Math.round(down + reach * Math.cos(angle)) + 0,
    scale,
  };
}

type Release = Drag & { dragged: boolean; cardHeight: number };

/** Returns where a played card waits when the table has no slot for it: in sight above the hand. */
export function heldAfterRelease({ dx, dy, dragged, cardHeight }: Release): Point {
  const above = -Math.round(1.5 * cardHeight);
  return dragged
    ? { x: Math.round(dx) + 0, y: Math.min(Math.round(dy), above) }
    : { x: 0, y: above };
}
