import type { ReactNode } from 'react';
import type { StyleProp } from 'react-native';

import { useFontScale } from './font-scale';
import { nameLineFit } from './text';
import { type FittedStyle, Text } from './text-views';

/** A word with at least this many letters may be too long for a button at the usual text size. */
const LONG_WORD = 12;

type ButtonTextProps = {
  children: ReactNode;
  style: StyleProp<FittedStyle>;
  maxFontSizeMultiplier?: number;
};

/** What a button says. A single word becomes smaller instead of being broken into two lines. */
export function ButtonText({ children, ...look }: ButtonTextProps) {
  const isLarge = useFontScale() > 1;
  const isWord = typeof children === 'string' && /^\S+$/.test(children);
  const mayBreak = isWord && (isLarge || children.length >= LONG_WORD);
  return (
    <Text {...look} {...(mayBreak && nameLineFit)}>
      {children}
    </Text>
  );
}
