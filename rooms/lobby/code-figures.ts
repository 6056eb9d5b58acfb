import type { TextStyle } from 'react-native';

import { fonts } from '@/packages/ui/palette';

/** A table's code is read out and typed in: in a browser its zeros have a stroke. */
export const codeFigures = {
  fontFamily: fonts.label,
  fontVariant: ['slashed-zero' as never],
} satisfies TextStyle;
