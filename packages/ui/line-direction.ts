import { createElement, Fragment, type ReactNode } from 'react';

const FROM_THE_RIGHT = '\u200f';

/**
 * Android takes the direction of a line from its first letter, whatever the style says. Without
 * this mark, an Arabic line that begins with a Latin name, or holds only names and numbers, would
 * run from left to right.
 */
export function fixLineDirection(children: ReactNode, direction?: string): ReactNode {
  if (direction !== 'rtl' || children === '' || children == null) return children;
  return typeof children === 'string'
    ? FROM_THE_RIGHT + children
    : createElement(Fragment, null, FROM_THE_RIGHT, children);
}

/**
 * Only needed in a browser: a phone ignores a name at the beginning of a sentence when it chooses
 * the direction.
 */
export const fixSentenceDirection = (_children: ReactNode, _direction?: string) => undefined;
