/*
 * Draws the fixed part of the board as one SVG whose view box is 15 by 15, so one unit is one cell
 * and rows and columns serve directly as y and x. Position in a list is the colour number
 * throughout: it links a corner to its gradient, its ink and its lane. Later shapes paint over
 * earlier ones.
 */
import { memo } from 'react';
import Svg, { Circle, Defs, G, LinearGradient, Path, Rect, Stop } from 'react-native-svg';

import { isSameList } from '@/games/session/same-list';
import { hues } from '@/packages/ui/palette';

import { ludoInk, yardShades } from './colors';
import { ludoLanes, ludoRing, safeSquares } from './rules';

/**
 * Row and column of each yard's top left cell, in order of colour number. Reordering them would
 * put a colour in another corner, away from its lane.
 */
const corners = [
  [0, 0],
  [0, 9],
  [9, 9],
  [9, 0],
] as const;

/** A star of five points around the middle of a cell. */
const star = Array.from({ length: 10 }, (_, point) => {
  // SVG's y axis points down, so subtracting a quarter turn puts point 0 at the top: (0.5, 0.12).
  const angle = (point * Math.PI) / 5 - Math.PI / 2;
  const reach = point % 2 === 0 ? 0.38 : 0.17;
  return `${0.5 + reach * Math.cos(angle)} ${0.5 + reach * Math.sin(angle)}`;
}).join('L');

/**
 * Only membership counts here: with [0, 2], yards 1 and 3 are drawn at opacity 0.35.
 */
type LudoGroundProps = { colors: readonly number[] };

/**
 * The board without its pawns; the yards of unused colours are pale. Memoized, since it has more
 * parts than the rest of the screen.
 */
export const LudoGround = memo(Ground, (last, next) => isSameList(last.colors, next.colors));

/**
 * Must stay a function declaration: `memo` above uses it before this line, which works only
 * because declarations are hoisted.
 */
function Ground({ colors }: LudoGroundProps) {
  return (
    <Svg aria-hidden height="100%" viewBox="0 0 15 15" width="100%">
      <Defs>
        {yardShades.map(([from, to], color) => (
          <LinearGradient key={color} id={`ludo-yard-${color}`} x1="0" x2="1" y1="0" y2="1">
            <Stop offset="0" stopColor={from} />
            <Stop offset="1" stopColor={to} />
          </LinearGradient>
        ))}
      </Defs>
      {corners.map(([row, column], color) => (
        <G key={color} opacity={colors.includes(color) ? 1 : 0.35}>
          <Rect
            fill={`url(#ludo-yard-${color})`}
            height={5.84}
            rx={0.9}
            width={5.84}
            x={column + 0.08}
            y={row + 0.08}
          />
          <Rect
            fill={hues.midnight}
            fillOpacity={0.72}
            height={4.08}
            rx={0.7}
            width={4.08}
            x={column + 0.96}
            y={row + 0.96}
          />
          {[2, 4].flatMap((y) =>
            [2, 4].map((x) => (
              <Circle
                key={`${x}:${y}`}
                cx={column + x}
                cy={row + y}
                fill={ludoInk[color]}
                fillOpacity={0.28}
                r={0.62}
              />
            )),
          )}
        </G>
      ))}
      {ludoRing.map(([row, column], square) => {
        // Starting squares are 13 apart, so square 26 gives 26 / 13 = 2, yellow.
        const safe = safeSquares.has(square);
        // The star on a colour's starting square is drawn in that colour.
        const ink = square % 13 === 0 ? ludoInk[square / 13] : hues.haze;
        return (
          <G key={square} x={column} y={row}>
            <Square fill={safe ? hues.ivory : '#2A3278'} />
            {safe && <Path d={`M${star}Z`} fill={ink} />}
          </G>
        );
      })}
      {ludoLanes.flatMap((lane, color) =>
        lane.map(([row, column]) => (
          <G key={`${row}:${column}`} x={column} y={row}>
            <Square fill={ludoInk[color]} />
          </G>
        )),
      )}
      <G x={7} y={7}>
        <Square fill={hues.ivory} />
        <Path d="M0.5 0.14L0.86 0.5L0.5 0.86L0.14 0.5Z" fill={hues.ochre} />
      </G>
    </Svg>
  );
}

/**
 * Leaves 0.04 free on each side, so neighbouring squares are 0.08 apart.
 */
function Square({ fill }: { fill: string }) {
  return <Rect fill={fill} height={0.92} rx={0.2} width={0.92} x={0.04} y={0.04} />;
}
