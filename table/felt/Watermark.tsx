import { StyleSheet } from 'react-native';

import type { Size } from '@/packages/ui/layout';
import { fonts } from '@/packages/ui/palette';
import { Text } from '@/packages/ui/text-views';
import { TABLE } from '@/table/look';

/** The sign of the trump suit, and whether the suit is red. */
export type TrumpMark = { pip: string; red: boolean };

type WatermarkProps = { mark?: TrumpMark | null; middle: number; felt: Size };

/** The height of the trump's line, as a share of its width. */
const LINE = 0.56;

/** Printed faintly on the felt: the trump, or the app's Arabic name if there is none. */
export function Watermark({ mark, middle, felt }: WatermarkProps) {
  const width = Math.min(felt.width, felt.height / LINE);
  const lineHeight = mark ? LINE * width : 60;
  return (
    <Text
      allowFontScaling={false}
      aria-hidden
      testID="watermark"
      style={[
        styles.watermark,
        { top: middle - lineHeight / 2, lineHeight },
        mark
          ? [styles.sign, { height: lineHeight, fontSize: 0.46 * width }, mark.red && styles.red]
          : styles.word,
      ]}
    >
      {mark ? mark.pip : 'نوفرة'}
    </Text>
  );
}

const styles = StyleSheet.create({
  watermark: {
    position: 'absolute',
    left: 0,
    right: 0,
    textAlign: 'center',
    pointerEvents: 'none',
  },
  // In browsers a line is higher than its `lineHeight` if another font has to draw the sign.
  sign: { overflow: 'hidden', color: TABLE.cream, opacity: 0.07 },
  red: { color: TABLE.coral },
  word: { fontFamily: fonts.bold, fontSize: 44, color: TABLE.cream, opacity: 0.05 },
});
