import type { ReactNode } from 'react';
import type { TextStyle } from 'react-native';

/** A browser follows the direction in the style, so nothing has to be fixed. */
export const fixLineDirection = (children: ReactNode): ReactNode => children;

const HOLDS_NAME = /[\u2066-\u2068]/;

/**
 * A browser would take the direction of a sentence from a name at its beginning; "plaintext" makes
 * it skip the name.
 */
export const fixSentenceDirection = (children: ReactNode, direction?: string) =>
  direction === undefined && typeof children === 'string' && HOLDS_NAME.test(children)
    ? ({ unicodeBidi: 'plaintext' } as TextStyle)
    : undefined;
