import type { ReactNode } from 'react';
import type { StyleProp } from 'react-native';

import { useFontScale } from './font-scale';
import { nameLineFit, wordScale } from './text';
import { type FittedStyle, Text } from './text-views';

/** A word with at least this many letters may be too long for a button at the usual text size. */
const LONG_WORD = 12;

type ButtonTextProps = {
  children: ReactNode;
  /** How many letters fit on a line at the usual text size; 13 if two buttons share a row. */
  letters?: number;
  style: StyleProp<FittedStyle>;
};

/**
 * What a button says. Its words become smaller instead of being broken in two: a single one as far
 * as it has to, others by their number of letters.
 */
export function ButtonText({ children, letters = 13, style }: ButtonTextProps) {
  const isLarge = useFontScale() > 1;
  const isWord = typeof children === 'string' && /^\S+$/.test(children);
  const mayBreak = isWord && (isLarge || children.length >= LONG_WORD);
  return (
    <Text
      {...(mayBreak && nameLineFit)}
      maxFontSizeMultiplier={isWord ? undefined : wordScale(children, letters)}
      style={style}
    >
      {children}
    </Text>
  );
}
