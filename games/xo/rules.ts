export type XoMark = 'X' | 'O';

/** One round: plain data, each move returns a new record. */
export type XoState = {
  /** Nine cells, row by row from the top left. */
  board: (XoMark | null)[];
  turn: XoMark;
  winner: XoMark | null;
  /** The three cells that won the round; empty without a winner. */
  line: number[];
  draw: boolean;
  /** How many rounds of the series X and O have won, including this one. */
  scores: [number, number];
};

const lines = [
  [0, 1, 2],
  [3, 4, 5],
  [6, 7, 8],
  [0, 3, 6],
  [1, 4, 7],
  [2, 5, 8],
  [0, 4, 8],
  [2, 4, 6],
];

export const wonLine = <Mark>(board: readonly Mark[], mark: Mark): number[] =>
  lines.find((cells) => cells.every((cell) => board[cell] === mark)) ?? [];

export function newXo(turn: XoMark = 'X', scores: [number, number] = [0, 0]): XoState {
  return { board: Array(9).fill(null), turn, winner: null, line: [], draw: false, scores };
}

export const isRoundOver = ({ winner, draw }: XoState) => winner !== null || draw;

/** Returns the round after a move, or `state` itself when the cell cannot be taken. */
export function xoMove(state: XoState, cell: number): XoState {
  const { turn } = state;
  // Also refuses numbers outside the board: their cell is `undefined`, which is not null.
  if (isRoundOver(state) || state.board[cell] !== null) return state;

  const board = state.board.map((mark, place) => (place === cell ? turn : mark));
  const line = wonLine(board, turn);
  const won = line.length > 0;
  const [x, o] = state.scores;
  return {
    board,
    turn: turn === 'X' ? 'O' : 'X',
    winner: won ? turn : null,
    line,
    draw: !won && !board.includes(null),
    scores: won ? (turn === 'X' ? [x + 1, o] : [x, o + 1]) : [x, o],
  };
}
