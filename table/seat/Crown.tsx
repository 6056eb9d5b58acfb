/*
 * Draws a three-pointed crown as a vector picture that scales with `size` and stays hidden from
 * screen readers.
 */
import Svg, { Circle, Path } from 'react-native-svg';

import { hues } from '@/packages/ui/palette';

/**
 * Centres of the balls in viewBox units; x doubles as the React key, so no two may share it.
 */
const TIPS = [
  [3, 6.5],
  [16, 2.6],
  [29, 6.5],
];

export function Crown({ size = 22 }: { size?: number }) {
  return (
    <Svg aria-hidden height={0.72 * size} viewBox="0 0 32 23" width={size}>
      <Path
        d="M3 7L9.5 13L16 3L22.5 13L29 7L26.5 20H5.5Z"
        fill={hues.saffron}
        stroke="#8A5A12"
        strokeLinejoin="round"
        strokeWidth="1.4"
      />
      {TIPS.map(([x, y]) => (
        <Circle cx={x} cy={y} fill={hues.saffron} key={x} r="2.3" />
      ))}
      <Path d="M6 17.5H26" stroke="#FFFFFF" strokeOpacity="0.55" strokeWidth="1.4" />
    </Svg>
  );
}
