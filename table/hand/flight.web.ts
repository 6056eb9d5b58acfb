import type { ViewStyle } from 'react-native';

import type { Way } from './flight';

/** Lets the browser move the card, since JavaScript draws the table at that time. */
export const flying = (ms: number) =>
  ({
    transitionProperty: 'transform',
    transitionDuration: `${ms}ms`,
    transitionTimingFunction: 'cubic-bezier(0.333, 1, 0.667, 1)',
  }) as ViewStyle;

/** Needs the style of `flying`: the values themselves are at their ends at once. */
export function fly(ways: readonly Way[]): () => void {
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
