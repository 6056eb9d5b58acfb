import { fonts } from '@/packages/ui/palette';
import { TABLE } from '@/table/look';

const letters = (fontFamily: string, leading: number, color: string) => (fontSize: number) => ({
  fontFamily,
  fontSize,
  lineHeight: Math.round(leading * fontSize),
  color,
});

/** The three text styles of the store, each for any font size. */
export const titleStyle = letters(fonts.bold, 1.42, TABLE.cream);
export const labelStyle = letters(fonts.label, 1.5, TABLE.cream);
export const proseStyle = letters(fonts.text, 1.55, '#C5CAEB');

/**
 * Returns `size`, or a smaller font size if `count` bold letters would not fit into the width, but
 * never one that is too small to read. It is estimated from the number of letters, because a
 * browser cannot shrink a text to fit.
 */
export const fittingSize = (count: number, width: number, size: number): number =>
  Math.max(9.5, Math.min(size, width / (0.6 * count)));
