import type { StyleProp, TextStyle } from 'react-native';

import { Text } from '@/packages/ui/text-views';

type WholeNameProps = {
  name: string;
  /** How many letters fit on one line. A longer name takes two lines if it has several words. */
  letters?: number;
  style: StyleProp<TextStyle>;
};

/** Shows a name in full. It never breaks within a word: the text shrinks instead. */
export function WholeName({ name, letters = 8, style }: WholeNameProps) {
  const lines = name.length > letters ? inTwo(name) : [name];
  return (
    <Text adjustsFontSizeToFit minimumFontScale={0.5} numberOfLines={lines.length} style={style}>
      {lines.join('\n')}
    </Text>
  );
}

/** Splits a name between two words, so that the longer line is as short as possible. */
function inTwo(name: string): string[] {
  const words = name.split(' ');
  const splits = words
    .slice(1)
    .map((_, index) => [words.slice(0, index + 1).join(' '), words.slice(index + 1).join(' ')]);
  const longer = (lines: string[]) => Math.max(...lines.map(({ length }) => length));
  return splits.sort((one, other) => longer(one) - longer(other))[0] ?? [name];
}
