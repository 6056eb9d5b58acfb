import {
  type CardSize,
  FACE_TOP,
  tableFaceSize,
  type TableGeometry,
  type TableSide,
} from '@/table/geometry';

import { approximateFaceY } from './trick-motion';

/** Returns the size of a card on the felt, which grows a little with the table. */
export function trickSize(width: number, { presentationScale }: TableGeometry): CardSize {
  const factor = Math.min(1.16, Math.max(1, width / 352)) * presentationScale;
  return { w: Math.round(54 * factor), h: Math.round(76 * factor) };
}

/** Returns the middle of a player's face: cards fly in from there, and a won trick flies there. */
export function seatFace(place: TableSide, geometry: TableGeometry, narrowSides: boolean) {
  const seat = geometry.seats[place];
  const { presentationScale: scale } = geometry;
  const narrow = narrowSides && (place === 'left' || place === 'right');
  return {
    x: seat.left + seat.width / 2,
    y:
      scale > 1
        ? seat.top + FACE_TOP + tableFaceSize(place, narrow, scale) / 2
        : approximateFaceY(seat),
  };
}
