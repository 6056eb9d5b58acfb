import { useState } from 'react';

/**
 * For a view that moves only once, as it appears. Returns true as soon as the user has asked for
 * less movement, and from then on: if they allow it again, the view must not make up for its
 * motion, long after the move that it shows.
 */
export function useStaysStill(reduced: boolean): boolean {
  const [still, setStill] = useState(reduced);
  if (reduced && !still) setStill(true);
  return still || reduced;
}
