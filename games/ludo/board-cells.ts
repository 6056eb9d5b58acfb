import type { LudoCell } from './rules';

export const CELLS_ACROSS = 15;

const cells = (count: number) => `${(count * 100) / CELLS_ACROSS}%` as const;

const isCorner = (index: number) => index < 6 || index > 8;

/**
 * Returns the top left corner at which a cell is drawn. Cells in a yard are shifted by half a cell,
 * so that its four pawns stand around its middle.
 */
export function drawnAt([row, column]: LudoCell): LudoCell {
  return isCorner(row) && isCorner(column) ? [row - 0.5, column - 0.5] : [row, column];
}

/** Returns the style of a square that is `span` cells wide, around the middle of a cell. */
export function squareAround(cell: LudoCell, span = 1) {
  const [row, column] = drawnAt(cell);
  const spill = (span - 1) / 2;
  return {
    position: 'absolute',
    top: cells(row - spill),
    left: cells(column - spill),
    width: cells(span),
    height: cells(span),
  } as const;
}
