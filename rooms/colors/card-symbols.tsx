/*
 * Draws a diamond in the four card colours and the marks for skip and reverse, as groups to place
 * inside an SVG. Both components draw around the point 0,0 and then move the group to `x`, `y`,
 * which lets them repeat a shape by turning it about its own centre.
 */
import { Circle, G, Path, Polygon } from 'react-native-svg';

import type { CardColor } from '@/contracts/table/color-cards';
import { NIGHT } from '@/table/look';

import { COLOR_TONES } from './tones';

type Place = { x: number; y: number };

/**
 * The turns run clockwise from the top, so red is at the top, blue right, green at the bottom and
 * yellow left.
 */
const QUARTERS: { color: CardColor; turn: number }[] = [
  { color: 'red', turn: 0 },
  { color: 'blue', turn: 90 },
  { color: 'green', turn: 180 },
  { color: 'yellow', turn: 270 },
];

/** The symbol on wild cards, which have no colour of their own. */
export function WildDiamond({ x, y, r, stroke }: Place & { r: number; stroke: number }) {
  // With `r` = 10, one quarter has its corners at 0,-10, 5,-5, 0,0 and -5,-5. The side corners lie
  // halfway along the edges of the large diamond, so the four turned quarters fill it exactly.
  const half = r / 2;
  return (
    <G x={x} y={y}>
      <Polygon
        fill={NIGHT}
        points={`0,${-r} ${r},0 0,${r} ${-r},0`}
        stroke="#FFFFFF"
        strokeLinejoin="round"
        strokeOpacity={0.85}
        strokeWidth={Math.max(1, 0.9 * stroke)}
      />
      {QUARTERS.map(({ color, turn }) => (
        <Polygon
          fill={COLOR_TONES[color].from}
          key={color}
          points={`0,${-r} ${half},${-half} 0,0 ${-half},${-half}`}
          stroke={NIGHT}
          strokeWidth={stroke}
          transform={`rotate(${turn})`}
        />
      ))}
    </G>
  );
}

type ActionKind = 'skip' | 'reverse';

/**
 * The slash ends on the ring: a point at 45° on a circle of radius 8.2 is about 5.8 from each
 * axis. This factor and the circle's `r` have to change together.
 */
const SLASH = 8.2 * Math.SQRT1_2;
const ARROW = 'M-7.5 2.5L2.5 -7.5M-3.5 -7.5H2.5V-1.5';

type SymbolProps = Place & { kind: ActionKind; size: number; color: string; outlined?: boolean };

export function ActionSymbol({ kind, x, y, size, color, outlined = false }: SymbolProps) {
  const unit = size / 24;
  // Dividing by `unit` cancels the scale of the group, so the outline adds at least 2 to the drawn
  // width however small the symbol is. At size 48, `unit` is 2 and the border is 4.32 / 2 = 2.16
  // units.
  const border = Math.max(2, 0.09 * size) / unit;
  const lines = (stroke: string, strokeWidth: number) => (
    <G
      fill="none"
      stroke={stroke}
      strokeLinecap="round"
      strokeLinejoin="round"
      strokeWidth={strokeWidth}
    >
      {kind === 'skip' ? (
        <>
          <Circle r={8.2} />
          <Path d={`M${-SLASH} ${SLASH}L${SLASH} ${-SLASH}`} />
        </>
      ) : (
        <>
          <Path d={ARROW} />
          <Path d={ARROW} transform="rotate(180)" />
        </>
      )}
    </G>
  );
  // The wider NIGHT lines come first, since later SVG elements cover earlier ones and leave just
  // the rim visible.
  return (
    <G transform={`translate(${x} ${y}) scale(${unit})`}>
      {outlined && lines(NIGHT, 2.9 + border)}
      {lines(color, 2.9)}
    </G>
  );
}
