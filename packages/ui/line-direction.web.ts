import type { ReactNode } from 'react';
import type { TextStyle } from 'react-native';

/** A browser keeps to the style. */
export const fixLineDirection = (children: ReactNode): ReactNode => children;

const HOLDS_NAME = /[\u2066-\u2068]/;

/** A browser would take the direction from a name in front, not from the sentence that it is in. */
export const fixSentenceDirection = (children: ReactNode, direction?: string) =>
  direction === undefined && typeof children === 'string' && HOLDS_NAME.test(children)
    ? ({ unicodeBidi: 'plaintext' } as TextStyle)
    : undefined;
