import type { ComponentProps } from 'react';
// eslint-disable-next-line no-restricted-syntax
import { Text } from 'react-native';

import { useFontScale } from './font-scale';

/**
 * A text that becomes smaller if it has too little space, which phones do by themselves. Enlarged
 * letters may shrink as far as usual ones, or names would lose their end because of them.
 */
export function FitText(props: ComponentProps<typeof Text>) {
  const { minimumFontScale = 0.5, maxFontSizeMultiplier } = props;
  const enlarged = Math.max(1, Math.min(useFontScale(), maxFontSizeMultiplier ?? Infinity));
  return <Text {...props} minimumFontScale={minimumFontScale / enlarged} />;
}
