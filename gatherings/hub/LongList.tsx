import { type ReactNode, startTransition, useEffect, useState } from 'react';

/** How many rows follow at a time, so that taps in between are answered soon. */
const MORE = 30;

type LongListProps = {
  /** How many rows are drawn at once, which should be enough for most screens. */
  first: number;
  children: readonly ReactNode[];
};

/**
 * Draws the other rows a little later, because hundreds at once would delay the response to a tap.
 * Once they are there, new ones appear at once. Mount it only when its rows are known.
 */
export function LongList({ first, children }: LongListProps) {
  const { length } = children;
  const [drawn, setDrawn] = useState(first);
  useEffect(() => {
    if (drawn === Infinity) return;
    startTransition(() => setDrawn(drawn < length ? drawn + MORE : Infinity));
  }, [drawn, length]);
  return children.slice(0, drawn);
}
