/*
 * Draws a number in the score style, always left to right so that a plus sign stays in front in
 * every language.
 */
import { font, INK } from '@/games/kit/ink';
import { formatSigned } from '@/packages/ui/numbers';
import { Text } from '@/packages/ui/text-views';

type PointsProps = {
  value: number;
  size?: number;
  color?: string;
  /** Marks points that were won in a hand, with a plus sign. */
  won?: boolean;
  label?: string;
  testID?: string;
};

export function Points({ value, size = 18, color, won = false, label, testID }: PointsProps) {
  // A given `color` wins. Otherwise won points are mint, and a won 0 is faint and has no sign.
  const ink = color ?? (!won ? INK.cream : value > 0 ? INK.mint : INK.faint);
  return (
    <Text
      aria-label={label}
      style={[
        font.number,
        { fontSize: size, lineHeight: Math.round(size * 1.3), color: ink, writingDirection: 'ltr' },
      ]}
      testID={testID}
    >
      {won && value > 0 ? formatSigned(value) : value}
    </Text>
  );
}
