import type { ComponentProps } from 'react';
// eslint-disable-next-line no-restricted-syntax
import { Text } from 'react-native';

import { useFontScale } from './font-scale';

/**
 * How small a text with enlarged letters may become at least, as a share of its usual size.
 * Otherwise it would lose its end where the same text is whole with usual letters.
 */
const SMALLEST = 0.75;

/** A text that becomes smaller if it has too little space, which phones do by themselves. */
export function FitText(props: ComponentProps<typeof Text>) {
  const { minimumFontScale = 0.5, maxFontSizeMultiplier } = props;
  const enlarged = Math.min(useFontScale(), maxFontSizeMultiplier ?? Infinity);
  const least = enlarged > 1 ? Math.min(minimumFontScale, SMALLEST / enlarged) : minimumFontScale;
  return <Text {...props} minimumFontScale={least} />;
}
