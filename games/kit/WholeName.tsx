import type { StyleProp } from 'react-native';

import { type FittedStyle, Text } from '@/packages/ui/text-views';

type WholeNameProps = {
  name: string;
  /** How many letters fit on one line. A longer name takes two lines if it has several parts. */
  letters?: number;
  style: StyleProp<FittedStyle>;
};

/** Shows a name in full. It breaks only at a space or a hyphen, and shrinks otherwise. */
export function WholeName({ name, letters = 10, style }: WholeNameProps) {
  const lines = name.length > letters ? inTwo(name) : [name];
  return (
    <Text adjustsFontSizeToFit minimumFontScale={0.5} numberOfLines={lines.length} style={style}>
      {lines.join('\n')}
    </Text>
  );
}

/** Splits a name between two of its parts, so that the longer line is as short as possible. */
function inTwo(name: string): string[] {
  const splits = [...name.matchAll(/[ -]/g)].map(({ index }) => [
    name.slice(0, index + 1).trim(),
    name.slice(index + 1),
  ]);
  const longer = (lines: string[]) => Math.max(...lines.map(({ length }) => length));
  return splits.sort((one, other) => longer(one) - longer(other))[0] ?? [name];
}
