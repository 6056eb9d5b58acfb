import type { ShownMove } from './record';
import { type LudoCell, ludoPosition, type LudoState, YARD } from './rules';

type Owner = { player: number; color: number; name: string; pawns: number[] };
export type OccupiedCell = { row: number; col: number; owners: Owner[] };

/**
 * Returns the cells on which pawns stand, each with its pawns grouped by player. The `walker` is
 * left out: it is on its way from one cell to another.
 */
export function ludoOccupancy(
  { players, colors, pieces }: LudoState,
  walker: { player: number; pawn: number } | null = null,
): OccupiedCell[] {
  const cells = new Map<string, OccupiedCell>();
  pieces.forEach((pawns, player) => {
    const color = colors[player];
    pawns.forEach((progress, pawn) => {
      if (player === walker?.player && pawn === walker.pawn) return;
      const [row, col] = ludoPosition(color, progress, pawn);
      const cell = cells.get(`${row}:${col}`) ?? { row, col, owners: [] };
      cells.set(`${row}:${col}`, cell);
      const owner = cell.owners.find((other) => other.player === player);
      if (owner) owner.pawns.push(pawn);
      else cell.owners.push({ player, color, name: players[player], pawns: [pawn] });
    });
  });
  return [...cells.values()];
}

/** A touch area, `span` cells wide, around the cell of the pawn that a tap on it moves. */
export type TapTarget = { row: number; col: number; pawn: number; span: 1 | 2 };

/**
 * Returns one touch area for each cell with movable pawns, smaller where two areas would overlap.
 */
export function ludoTapTargets(game: LudoState, legal: readonly number[]): TapTarget[] {
  const targets = ludoOccupancy(game).flatMap(({ row, col, owners }) => {
    const own = owners.find(({ player }) => player === game.turn);
    const pawn = own?.pawns.find((candidate) => legal.includes(candidate));
    return pawn === undefined ? [] : [{ row, col, pawn }];
  });
  return targets.map((target) => {
    const crowded = targets.some(
      (other) =>
        other !== target &&
        Math.max(Math.abs(other.row - target.row), Math.abs(other.col - target.col)) < 2,
    );
    return { ...target, span: crowded ? 1 : 2 };
  });
}

/** Returns the cells on which the pawns in `legal` would land. */
export function ludoLandings(game: LudoState, legal: readonly number[]): LudoCell[] {
  const { colors, pieces, turn, die } = game;
  const cells = legal.map((pawn) => {
    const progress = pieces[turn][pawn];
    return ludoPosition(colors[turn], progress === YARD ? 0 : progress + die, pawn);
  });
  return [...new Map(cells.map((cell) => [cell.join(':'), cell])).values()];
}

/**
 * Returns the path of the last move, from the pawn's old cell to its new one; empty when no pawn
 * moved.
 */
export function lastMovePath(colors: readonly number[], last: ShownMove): LudoCell[] {
  const { player, pawn, from, die } = last;
  if (pawn === null || from === null) return [];
  const steps =
    from === YARD ? [YARD, 0] : Array.from({ length: die + 1 }, (_, step) => from + step);
  return steps.map((progress) => ludoPosition(colors[player], progress, pawn));
}
