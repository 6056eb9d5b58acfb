import { type ReactNode, startTransition, useDeferredValue, useEffect, useState } from 'react';

/** How many rows follow at a time, so that taps in between are answered soon. */
const MORE = 30;

type LongListProps = {
  /** How many rows are drawn at once, which should be enough for most screens. */
  first: number;
  children: readonly ReactNode[];
};

/**
 * Draws the first rows at once and the others a little later, because hundreds at once would delay
 * the response to a tap. When all have been drawn, new rows appear at once. Mount it only when its
 * rows are known.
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

/**
 * Returns whether the rows of a long list are to show that the app is busy: a little later than
 * other buttons, because disabling hundreds at once would delay the response to a tap.
 */
export const useBusyRows = (busy: boolean): boolean => useDeferredValue(busy) && busy;
