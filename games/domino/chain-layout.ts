import { TILE } from './tile-size';

/** Where the tile lies, in layout points from the top left of the chain. */
export type ChainPlace = {
  x: number;
  y: number;
  upright: boolean;
  /**
   * Whether the tile is in a row that runs from right to left. Unless it is upright, it is then
   * drawn with its face `b` on the left.
   */
  turned: boolean;
};

export type ChainLayout = { width: number; height: number; length: number; places: ChainPlace[] };

const GAP = 2;

/**
 * Lays the chain out in rows that run to and fro: each full row ends in an upright tile, and the
 * next row runs back from below it. Chooses the length of the rows that allows the biggest tiles.
 */
export function chainLayout(
  count: number,
  space: { width: number; height: number },
  longest: number = TILE.long,
): ChainLayout {
  const ways = Array.from({ length: count }, (_, index) =>
    bendChain(count, index + 1, space, longest),
  );
  return ways.reduce((best, way) => (way.length >= best.length ? way : best));
}

/** Lays the chain out in rows of `flat` flat tiles and an upright one. */
function bendChain(
  count: number,
  flat: number,
  space: { width: number; height: number },
  longest: number,
): ChainLayout {
  const long = TILE.long + GAP;
  const short = TILE.short + GAP;
  const lines = Math.ceil(count / (flat + 1));
  const endsUpright = count % (flat + 1) === 0;
  const width = count <= flat ? count * long : flat * long + short;
  const height = (lines - 1) * (long + GAP) + (endsUpright ? long + GAP : short);
  const scale = Math.min(longest / TILE.long, space.width / width, space.height / height);

  const places = Array.from({ length: count }, (_, index) => {
    const line = Math.floor(index / (flat + 1));
    const along = index % (flat + 1);
    const upright = along === flat;
    const turned = line % 2 === 1;
    const start = along * long;
    // A row that runs back begins at the right edge, under the upright tile.
    const x = turned ? width - start - (upright ? short : long) : start;
    return { x: x * scale, y: line * (long + GAP) * scale, upright, turned };
  });
  return { width: width * scale, height: height * scale, length: TILE.long * scale, places };
}
