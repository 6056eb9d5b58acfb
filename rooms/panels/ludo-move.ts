import { useState } from 'react';

import type { ShownMove } from '@/games/ludo/record';
import { type LudoState, YARD } from '@/games/ludo/rules';

type Pieces = LudoState['pieces'];

/** Returns the single move that leads from one position to another; null if there is none. */
export function ludoMoveBetween(before: Pieces, after: Pieces): ShownMove | null {
  const ahead = after.flatMap((pawns, player) =>
    pawns.flatMap((to, pawn) => {
      const from = before[player][pawn];
      return to > from ? [{ player, pawn, from, to }] : [];
    }),
  );
  if (ahead.length !== 1) return null;
  const [{ to, ...start }] = ahead;
  const leaves = start.from === YARD;
  const die = leaves ? 6 : to - start.from;
  return die <= 6 && (!leaves || to === 0) ? { ...start, die } : null;
}

/**
 * Returns the last move of an online game, or null if it is not known. The service only tells where
 * the pawns are, so the move is worked out from two positions.
 */
export function useLudoMove(pieces: Pieces): ShownMove | null {
  const [seen, setSeen] = useState<{ pieces: Pieces; move: ShownMove | null }>({
    pieces,
    move: null,
  });
  if (String(seen.pieces) === String(pieces)) return seen.move;
  const move = ludoMoveBetween(seen.pieces, pieces);
  setSeen({ pieces, move });
  return move;
}
