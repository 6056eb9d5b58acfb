import type { ReactNode } from 'react';

/** A browser keeps to the style. */
export const startsAsStyled = (children: ReactNode): ReactNode => children;
