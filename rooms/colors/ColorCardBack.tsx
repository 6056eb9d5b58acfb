/*
 * Draws the back of a card as one SVG picture, with its measures worked out from the width and
 * height. The layers are painted in order: ground, lattice, glow, inner frame, the four figures
 * and the outer edge. The figures share one outline that is turned about the centre, and the
 * lattice is merged into two paths, which keeps the number of drawn parts low.
 */
import { memo, useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, {
  Circle,
  Defs,
  G,
  LinearGradient,
  Path,
  RadialGradient,
  Rect,
  Stop,
} from 'react-native-svg';

import { NIGHT, TABLE } from '@/table/look';
import { useTableTheme } from '@/table/themes/ThemeProvider';

/**
 * `accent` takes the place of the theme's accent in the glow and both frames.
 */
type ColorCardBackProps = { w: number; h: number; accent?: string };

/**
 * Four people drawn round a table. `light` allows for the rotation of each, so that all are lit
 * from the same side.
 */
const FIGURES = [
  { turn: 0, color: TABLE.coral, shine: '#FF9C92', light: ['30%', '25%'] },
  { turn: 90, color: TABLE.cream, shine: '#FFFFFF', light: ['25%', '70%'] },
  { turn: 180, color: TABLE.coral, shine: '#FF9C92', light: ['70%', '75%'] },
  { turn: 270, color: TABLE.mint, shine: '#C4FFF0', light: ['75%', '30%'] },
] as const;

/**
 * Drawn for the figure at the top of a 512 by 512 square and symmetric about x = 256. The others
 * are the same path rotated about (256, 256), so a change here shows in all four.
 */
const SHOULDERS =
  'M150 150C150 138 160 133 172 133C206 133 222 158 256 158C290 158 306 133 340 133' +
  'C352 133 362 138 362 150C362 166 300 212 284 234H228C212 212 150 166 150 150Z';

/**
 * Six rows of five: entry 7 is row 1, column 2.
 */
const LATTICE = Array.from({ length: 30 }, (_, at) => ({
  row: Math.floor(at / 5),
  column: at % 5,
}));

/** Returns the path of all diamonds of one colour, since each part of a drawing costs a phone time. */
function diamonds(w: number, h: number, color: number): string {
  const half = 0.045 * w;
  return LATTICE.filter(({ row, column }) => (row + column) % 2 === color)
    .map(({ row, column }) => {
      // Odd rows are shifted by half a column, which makes the diamonds interlock. On a card of
      // 100 by 150, row 1, column 2 lies at x = 100 * (0.1 + 0.4 + 0.1) = 60 and y = 150 * 0.236 =
      // 35.4; as 1 + 2 is odd, it belongs to colour 1. The last diamond of an odd row is centred
      // on the right edge, so half of it falls outside the card.
      const x = w * (0.1 + 0.2 * column + (row % 2) * 0.1);
      const y = h * (0.06 + 0.176 * row);
      return `M${x},${y - half} ${x + half},${y} ${x},${y + half} ${x - half},${y}z`;
    })
    .join('');
}

/** Memoized, because the drawing has some thirty parts and several backs lie on the table. */
export const ColorCardBack = memo(function ColorCardBack({ w, h, accent }: ColorCardBackProps) {
  // The theme comes from a hook, so a change of theme still redraws the card in spite of `memo`.
  const theme = useTableTheme();
  // On the web, gradient ids are shared by the whole page. Without a prefix of its own, a back
  // could pick up the gradients of another one with a different accent.
  const id = useId();
  const glow = accent ?? theme.accent;
  const radius = Math.round(0.13 * w);
  // The smaller limit wins, so the emblem fits both ways: on 100 by 150 it is min(72, 75) = 72.
  // The group is then scaled by 72 / 512, and its stroke of 4 shrinks along with it.
  const emblem = Math.min(0.72 * w, 0.5 * h);
  const inset = Math.max(3, 0.07 * w);
  return (
    <View aria-hidden style={[styles.card, { width: w, height: h, borderRadius: radius }]}>
      <Svg height={h} width={w}>
        <Defs>
          <LinearGradient id={`${id}ground`} x1="0" x2="0.4" y1="0" y2="1">
            <Stop offset={0} stopColor="#2A3278" />
            <Stop offset={1} stopColor={NIGHT} />
          </LinearGradient>
          <RadialGradient id={`${id}glow`}>
            <Stop offset={0} stopColor={glow} stopOpacity={0.35} />
            <Stop offset={1} stopColor={glow} stopOpacity={0} />
          </RadialGradient>
          {FIGURES.map(({ turn, color, shine, light: [cx, cy] }) => (
            <RadialGradient cx={cx} cy={cy} id={`${id}${turn}`} key={turn} r="80%">
              <Stop offset={0} stopColor={shine} />
              <Stop offset={1} stopColor={color} />
            </RadialGradient>
          ))}
        </Defs>
        <Rect fill={`url(#${id}ground)`} height={h} rx={radius} width={w} />
        <G opacity={0.22}>
          <Path d={diamonds(w, h, 0)} fill={TABLE.coral} />
          <Path d={diamonds(w, h, 1)} fill={TABLE.mint} />
        </G>
        <Circle cx={w / 2} cy={h / 2} fill={`url(#${id}glow)`} r={0.62 * emblem} />
        <Rect
          fill="none"
          height={h - 2 * inset}
          rx={0.6 * radius}
          stroke={glow}
          strokeOpacity={0.55}
          strokeWidth={Math.max(1, 0.02 * w)}
          width={w - 2 * inset}
          x={inset}
          y={inset}
        />
        <G
          stroke={NIGHT}
          strokeOpacity={0.25}
          strokeWidth={4}
          transform={`translate(${(w - emblem) / 2} ${(h - emblem) / 2}) scale(${emblem / 512})`}
        >
          {FIGURES.map(({ turn }) => (
            <G fill={`url(#${id}${turn})`} key={turn} transform={`rotate(${turn} 256 256)`}>
              <Circle cx={256} cy={79} r={45} />
              <Path d={SHOULDERS} />
            </G>
          ))}
        </G>
        <Rect
          fill="none"
          height={h - 1.5}
          rx={radius - 0.5}
          stroke={glow}
          strokeOpacity={0.85}
          strokeWidth={1.5}
          width={w - 1.5}
          x={0.75}
          y={0.75}
        />
      </Svg>
    </View>
  );
});

/**
 * Taps pass through the drawing to the element that holds it, such as the pile.
 */
const styles = StyleSheet.create({
  card: { boxShadow: '0 3px 8px #00000066', pointerEvents: 'none' },
});
