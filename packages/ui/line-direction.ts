import { createElement, Fragment, type ReactNode } from 'react';

const FROM_THE_RIGHT = '\u200f';

/**
 * Android takes a line's direction from its first letter, whatever the style says: an Arabic line
 * that begins with a Latin name, or holds only names and numbers, would run the wrong way.
 */
export function fixLineDirection(children: ReactNode, direction?: string): ReactNode {
  if (direction !== 'rtl' || children === '' || children == null) return children;
  return typeof children === 'string'
    ? FROM_THE_RIGHT + children
    : createElement(Fragment, null, FROM_THE_RIGHT, children);
}

/** A phone sees for itself whether a name stands in front of a sentence. */
export const fixSentenceDirection = (_children: ReactNode, _direction?: string) => undefined;
