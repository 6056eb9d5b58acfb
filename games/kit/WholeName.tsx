import type { StyleProp, TextStyle } from 'react-native';

import { Text } from '@/packages/ui/text-views';

type WholeNameProps = {
  name: string;
  /** So many stand side by side: eight wherever a name has little room. */
  letters?: number;
  style: StyleProp<TextStyle>;
};

/** A name breaks between its words only: it rather grows smaller than lose its last letter to a new line. */
export function WholeName({ name, letters = 8, style }: WholeNameProps) {
  const lines = name.length > letters ? inTwo(name) : [name];
  return (
    <Text adjustsFontSizeToFit minimumFontScale={0.5} numberOfLines={lines.length} style={style}>
      {lines.join('\n')}
    </Text>
  );
}

/** The words of a name on two lines, as equally long as they can be. */
function inTwo(name: string): string[] {
  const words = name.split(' ');
  const splits = words
    .slice(1)
    .map((_, index) => [words.slice(0, index + 1).join(' '), words.slice(index + 1).join(' ')]);
  const longer = (lines: string[]) => Math.max(...lines.map(({ length }) => length));
  return splits.sort((one, other) => longer(one) - longer(other))[0] ?? [name];
}
