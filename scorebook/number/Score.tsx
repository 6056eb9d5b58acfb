import { type StyleProp, type TextStyle } from 'react-native';

import { font, INK } from '@/games/kit/ink';
import { formatSigned, signedNumber } from '@/packages/ui/numbers';
import { Text } from '@/packages/ui/text-views';

export const SCORE_TONE = { up: INK.mint, down: INK.coralSoft, zero: INK.faint } as const;

export function deltaTone(change: number): string {
  if (change > 0) return SCORE_TONE.up;
  return change < 0 ? SCORE_TONE.down : SCORE_TONE.zero;
}

type ScoreProps = {
  value: number;
  size?: number;
  /** Whether a positive number gets a plus sign. The colour then depends on the sign. */
  signed?: boolean;
  /** Replaces the usual colour. */
  color?: string;
  style?: StyleProp<TextStyle>;
  testID?: string;
  /** What a screen reader says in place of the number. */
  label?: string;
};

export const scoreHeight = (size: number): number => Math.round(size * 1.3);

export function Score({
  value,
  size = 18,
  signed = false,
  color = signed ? deltaTone(value) : INK.cream,
  style,
  testID,
  label,
}: ScoreProps) {
  return (
    <Text
      aria-label={label}
      testID={testID}
      style={[
        font.number,
        { fontSize: size, lineHeight: scoreHeight(size), color, writingDirection: 'ltr' },
        style,
      ]}
    >
      {signed ? formatSigned(value) : signedNumber(value)}
    </Text>
  );
}
