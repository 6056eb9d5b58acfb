import type { ReactNode } from 'react';
import type { StyleProp } from 'react-native';

import { useFontScale } from './font-scale';
import { nameLineFit, wordScale } from './text';
import { type FittedStyle, Text } from './text-views';

type ButtonTextProps = Partial<typeof nameLineFit> & {
  children: ReactNode;
  /** How many letters fit on a line at the usual text size; 13 if two buttons share a row. */
  letters?: number;
  style: StyleProp<FittedStyle>;
};

/**
 * What a button says. Enlarged words become smaller instead of being broken in two: a single one as
 * far as it has to, others by their number of letters.
 */
export function ButtonText({ children, letters = 13, ...look }: ButtonTextProps) {
  const isLarge = useFontScale() > 1;
  const isWord = typeof children === 'string' && /^\S+$/.test(children);
  return (
    <Text
      {...look}
      {...(isWord && isLarge && nameLineFit)}
      maxFontSizeMultiplier={isWord ? undefined : wordScale(children, letters)}
    >
      {children}
    </Text>
  );
}
