/*
 * Draws one die as a rounded square in the colours of its seat, with the pips as circles in an SVG
 * three units wide, so they scale with the die.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';

import { hues } from '@/packages/ui/palette';

/** The pips of each value, as cells of a 3 by 3 grid that are counted from the top left. */
const pips = [[4], [0, 8], [0, 4, 8], [0, 2, 6, 8], [0, 2, 4, 6, 8], [0, 1, 2, 6, 7, 8]];

const inks = [
  { face: '#FFF8EC', edge: '#E4C49C', pip: '#E23B2E' },
  { face: '#1B2158', edge: hues.jade, pip: hues.jade },
];

type DieProps = { value: number; seat: number; used?: boolean; size?: number };

/**
 * The value must be from 1 to 6, as it picks the pips by value - 1. Cell 5 lies in column 2 and
 * row 1, so its centre is at 2.5, 1.5.
 */
export function Die({ value, seat, used = false, size = 44 }: DieProps) {
  const { face, edge, pip } = inks[seat];
  return (
    <View
      style={[
        styles.die,
        { width: size, height: size, borderRadius: size * 0.24 },
        { backgroundColor: face, borderColor: edge },
        used && styles.used,
      ]}
    >
      <Svg height="100%" viewBox="0 0 3 3" width="100%">
        {pips[value - 1].map((cell) => (
          <Circle
            cx={(cell % 3) + 0.5}
            cy={Math.floor(cell / 3) + 0.5}
            fill={pip}
            key={cell}
            r={0.2}
          />
        ))}
      </Svg>
    </View>
  );
}

/**
 * The scale of a used die does not affect layout, so the others stay in place.
 */
const styles = StyleSheet.create({
  die: { borderWidth: 1, boxShadow: '0 5px 10px #00000073' },
  used: { opacity: 0.35, transform: [{ scale: 0.9 }] },
});
