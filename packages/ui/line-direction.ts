import { createElement, Fragment, type ReactNode } from 'react';

const FROM_THE_RIGHT = '\u200f';

/**
 * Puts a mark before Arabic lines, as Android takes the direction of a line from its first letter,
 * whatever the style says. A line that begins with a Latin name, or holds only names and numbers,
 * would run from left to right.
 */
export function fixLineDirection(children: ReactNode, direction?: string): ReactNode {
  if (direction !== 'rtl' || children === '' || children == null) return children;
  return typeof children === 'string'
    ? FROM_THE_RIGHT + children
    : createElement(Fragment, null, FROM_THE_RIGHT, children);
}

/**
 * Only needed in a browser: when a phone chooses the direction of a sentence, it skips names that
 * `isolate` or `shownName` has marked.
 */
export const fixSentenceDirection = (_children: ReactNode, _direction?: string) => undefined;
