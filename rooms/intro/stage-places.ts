import {
  FACE_TOP,
  type Point,
  type Side,
  tableFaceSize,
  type TableGeometry,
} from '@/table/geometry';

const between = (from: Point, to: Point, share: number): Point => ({
  x: from.x + (to.x - from.x) * share,
  y: from.y + (to.y - from.y) * share,
});

const atSide = (place: Side) => place === 'left' || place === 'right';

/** Returns the points of a table between which cards and lights move. */
export function stagePlaces({ seats, side, center, presentationScale }: TableGeometry) {
  const faceSize = (place: Side) =>
    tableFaceSize(place, atSide(place) && side < 80 * presentationScale, presentationScale);
  const face = (place: Side): Point => ({
    x: seats[place].left + seats[place].width / 2,
    y: seats[place].top + FACE_TOP + faceSize(place) / 2,
  });
  return {
    center,
    face,
    /** Where the cards dealt to a seat land. */
    spot: (place: Side) => between(face(place), center, atSide(place) ? 0.42 : 0.5),
    /** Where the deck of a dealer lies. */
    deck: (place: Side) => between(face(place), center, 0.26),
    /** The upper edge of the word under a player's name. */
    tagTop: (place: Side) =>
      seats[place].top + FACE_TOP + faceSize(place) + (atSide(place) ? 34 : 16),
    crownTop: (place: Side) => seats[place].top + FACE_TOP - 19,
  };
}

export type StagePlaces = ReturnType<typeof stagePlaces>;
