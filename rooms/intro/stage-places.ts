import {
  FACE_TOP,
  type Point,
  tableFaceSize,
  type TableGeometry,
  type TableSide,
} from '@/table/geometry';

const between = (from: Point, to: Point, share: number): Point => ({
  x: from.x + (to.x - from.x) * share,
  y: from.y + (to.y - from.y) * share,
});

const atSide = (place: TableSide) => place === 'left' || place === 'right';

/** Returns the points of a table between which cards and lights move. */
export function stagePlaces({ seats, side, center, presentationScale }: TableGeometry) {
  const faceSize = (place: TableSide) =>
    tableFaceSize(place, atSide(place) && side < 80 * presentationScale, presentationScale);
  const face = (place: TableSide): Point => ({
    x: seats[place].left + seats[place].width / 2,
    y: seats[place].top + FACE_TOP + faceSize(place) / 2,
  });
  return {
    center,
    face,
    /** Where the cards dealt to a seat land. */
    spot: (place: TableSide) => between(face(place), center, atSide(place) ? 0.42 : 0.5),
    /** Where the deck of a dealer lies. */
    deck: (place: TableSide) => between(face(place), center, 0.26),
    /** The upper edge of the word under a player's name. */
    tagTop: (place: TableSide) =>
      seats[place].top + FACE_TOP + faceSize(place) + (atSide(place) ? 34 : 16),
    crownTop: (place: TableSide) => seats[place].top + FACE_TOP - 19,
  };
}

export type StagePlaces = ReturnType<typeof stagePlaces>;
