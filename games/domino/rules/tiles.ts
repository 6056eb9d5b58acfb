/**
 * A tile of the double-six set. On the board, `a` is its left face and `b` its right one;
 * elsewhere, `a` is never the higher number.
 */
export type DominoTileData = { id: number; a: number; b: number };

/** All 28 tiles by their id: 0|0, 0|1 … 0|6, 1|1 … 6|6. */
export const dominoSet: readonly DominoTileData[] = Array.from({ length: 7 }, (_, a) =>
  Array.from({ length: 7 - a }, (__, step) => ({ a, b: a + step })),
)
  .flat()
  .map((faces, id) => ({ id, ...faces }));

export function handTotal(hand: readonly DominoTileData[]): number {
  return hand.reduce((total, { a, b }) => total + a + b, 0);
}

/**
 * Returns the tile that opens a deal: the highest double, or the heaviest tile when no double was
 * dealt.
 */
export function openingTile(hands: readonly (readonly DominoTileData[])[]): DominoTileData {
  const rank = ({ a, b }: DominoTileData) => (a === b ? 1000 : 0) + (a + b) * 10 + b;
  return hands.flat().reduce((best, tile) => (rank(tile) > rank(best) ? tile : best));
}
