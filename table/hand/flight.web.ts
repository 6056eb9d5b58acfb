import type { ViewStyle } from 'react-native';

import type { Movement } from './flight';

/**
 * Lets the browser move the card by itself: JavaScript is busy drawing the table at that time, and
 * the card would jump.
 */
export const flying = (ms: number) =>
  ({
    transitionProperty: 'transform',
    transitionDuration: `${ms}ms`,
    transitionTimingFunction: 'cubic-bezier(0.333, 1, 0.667, 1)',
  }) as ViewStyle;

/**
 * Sets the values to their ends at once, while the style from `flying` shows the way there. The
 * returned function sets them to where the card is seen.
 */
export function fly(ways: readonly Movement[]): () => void {
  const began = performance.now();
  const starts = ways.map(([value, to]) => {
    let start = to;
    value.stopAnimation((now) => {
      start = now;
    });
    value.setValue(to);
    return start;
  });
  return () => {
    const gone = performance.now() - began;
    ways.forEach(([value, to, ms], index) => {
      const left = Math.max(0, 1 - gone / ms) ** 3;
      value.setValue(to + (starts[index] - to) * left);
    });
  };
}
