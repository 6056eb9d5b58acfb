import { itemAt } from '@/cards/item-at';
import { isWhole } from '@/cards/trick/whole-numbers';
import { checkNames } from '@/games/session/names';

/** A cell of the 15 × 15 board: its row and its column, from the top left. */
export type LudoCell = readonly [row: number, column: number];

type LudoPhase = 'handoff' | 'roll' | 'move' | 'resolved' | 'no-move' | 'finished';

/**
 * A game of ludo as plain data: each action returns a new record. Players are known by their seat.
 */
export type LudoState = {
  players: string[];
  /** The colour of each seat: 0 red, 1 green, 2 yellow, 3 blue, clockwise from the top left. */
  colors: number[];
  /** By seat, how far each of the four pawns has come: from YARD over the ring to HOME. */
  pieces: number[][];
  turn: number;
  /** 0 until the player has rolled. */
  die: number;
  phase: LudoPhase;
  winner: number | null;
  /** In the phase "resolved", how many pawns the move sent back to their yard; otherwise 0. */
  captured: number;
};

export type LudoAction =
  | { type: 'open' }
  | { type: 'roll'; value: number }
  | { type: 'move'; pawn: number }
  | { type: 'next' };

export const YARD = -1;
export const HOME = 56;
/** The progress of a pawn on its last square of the ring, before it enters its own lane. */
const RING_END = 50;

function line([row, column]: LudoCell, [lastRow, lastColumn]: LudoCell): LudoCell[] {
  const length = Math.max(Math.abs(lastRow - row), Math.abs(lastColumn - column)) + 1;
  return Array.from({ length }, (_, step) => [
    row + step * Math.sign(lastRow - row),
    column + step * Math.sign(lastColumn - column),
  ]);
}

/**
 * Returns the cells of each colour: those of red, with a quarter turn more for each next colour.
 */
function byColor(red: LudoCell[]): LudoCell[][] {
  const turned = (cells: LudoCell[]) => cells.map(([row, column]): LudoCell => [column, 14 - row]);
  const green = turned(red);
  const yellow = turned(green);
  return [red, green, yellow, turned(yellow)];
}

/** The 52 squares of the ring in the direction of travel, from the one on which red comes out. */
export const ludoRing: readonly LudoCell[] = byColor([
  ...line([6, 1], [6, 5]),
  ...line([5, 6], [0, 6]),
  [0, 7],
  [0, 8],
]).flat();

/** By colour, the six cells that lead from the ring into the centre. */
export const ludoLanes: readonly (readonly LudoCell[])[] = byColor(line([7, 1], [7, 6]));

/** The star squares, as indexes in `ludoRing`. Pawns of several players can share them. */
export const safeSquares: ReadonlySet<number> = new Set([0, 8, 13, 21, 26, 34, 39, 47]);

const yardCorners: readonly LudoCell[] = [
  [0, 0],
  [0, 9],
  [9, 9],
  [9, 0],
];

/**
 * Starts a game; the first seat begins. Throws "players" unless there are two to four different,
 * valid names.
 */
export function newLudo(names: readonly string[]): LudoState {
  const players = checkNames(names, 2, 4);
  return {
    players,
    // Two players sit across from each other.
    colors: players.length === 2 ? [0, 2] : players.map((_, seat) => seat),
    pieces: players.map(() => [YARD, YARD, YARD, YARD]),
    turn: 0,
    die: 0,
    phase: 'handoff',
    winner: null,
    captured: 0,
  };
}

/** Returns the index in `ludoRing` of a pawn that is on the ring. */
export function ringSquare(color: number, progress: number): number {
  return (13 * color + progress) % ludoRing.length;
}

export const isOnRing = (progress: number) => progress >= 0 && progress <= RING_END;

export function ludoPosition(color: number, progress: number, pawn: number): LudoCell {
  if (isOnRing(progress)) return itemAt(ludoRing, ringSquare(color, progress));
  if (progress > RING_END)
    return itemAt(itemAt(ludoLanes, color), Math.min(progress - RING_END - 1, 5));
  const [row, column] = itemAt(yardCorners, color);
  return [row + (pawn < 2 ? 2 : 4), column + (pawn % 2 === 0 ? 2 : 4)];
}

/** Returns the pawns that the player to move can move with the current die. */
export function ludoMoves({ pieces, turn, die }: LudoState): number[] {
  return itemAt(pieces, turn).flatMap((progress, pawn) => {
    const movable =
      progress === YARD ? die === 6 : die > 0 && progress < HOME && progress + die <= HOME;
    return movable ? [pawn] : [];
  });
}

/** Returns the game after an action, or `state` itself when the action is not allowed. */
export function ludoStep(state: LudoState, action: LudoAction): LudoState {
  const { phase, die, turn, players } = state;
  switch (action.type) {
    case 'open':
      return phase === 'handoff' ? { ...state, phase: 'roll' } : state;
    case 'roll': {
      const { value } = action;
      if (phase !== 'roll' || !isWhole(value, 1, 6)) return state;
      const rolled = { ...state, die: value, captured: 0 };
      return { ...rolled, phase: ludoMoves(rolled).length > 0 ? 'move' : 'no-move' };
    }
    case 'move':
      return phase === 'move' && ludoMoves(state).includes(action.pawn)
        ? movePawn(state, action.pawn)
        : state;
    case 'next': {
      if (phase !== 'resolved' && phase !== 'no-move') return state;
      const fresh = { ...state, die: 0, captured: 0 };
      return die === 6
        ? { ...fresh, phase: 'roll' }
        : { ...fresh, turn: (turn + 1) % players.length, phase: 'handoff' };
    }
  }
}

/**
 * Goes on to the next roll when a turn is over, since the players have nothing to decide in
 * between.
 */
export function skipToNextRoll(state: LudoState): LudoState {
  return ludoStep(ludoStep(state, { type: 'next' }), { type: 'open' });
}

function movePawn(state: LudoState, pawn: number): LudoState {
  const { turn, die, colors } = state;
  const from = itemAt(itemAt(state.pieces, turn), pawn);
  const to = from === YARD ? 0 : from + die;
  const square = ringSquare(itemAt(colors, turn), to);
  const captures = isOnRing(to) && !safeSquares.has(square);

  let captured = 0;
  const pieces = state.pieces.map((pawns, seat) =>
    pawns.map((progress, index) => {
      if (seat === turn) return index === pawn ? to : progress;
      const hit =
        captures && isOnRing(progress) && ringSquare(itemAt(colors, seat), progress) === square;
      if (hit) captured += 1;
      return hit ? YARD : progress;
    }),
  );
  const won = isAllHome(itemAt(pieces, turn));
  return {
    ...state,
    pieces,
    captured,
    phase: won ? 'finished' : 'resolved',
    winner: won ? turn : null,
  };
}

export function isAllHome(pawns: readonly number[]): boolean {
  return pawns.every((progress) => progress === HOME);
}
