import type { TextStyle } from 'react-native';

import { fonts } from '@/packages/ui/palette';

/**
 * Players read a table's code out and type it in, so its zeros are slashed, though only in a
 * browser.
 */
export const codeStyle = {
  fontFamily: fonts.label,
  fontVariant: ['slashed-zero' as never],
} satisfies TextStyle;
