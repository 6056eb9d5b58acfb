/*
 * Draws the parts of the board that lie beneath the checkers: frame, grain, leaves, trays, stars
 * and the triangular points. `WoodShades` defines the gradients, and `Woodwork` and `InlaidPoint`
 * refer to them by name, so all three need the same `id` within a drawing. Sizes come from
 * `BoardMeasures`; since the components are memoized, passing the same measures object lets them
 * skip renders.
 */
import { memo } from 'react';
import { Defs, G, LinearGradient, Path, Polygon, Rect, Stop } from 'react-native-svg';

import { hues } from '@/packages/ui/palette';
import type { Box } from '@/table/geometry';

import { type BoardMeasures, isTop, pointFrame } from './layout';

const inlay = '#F0CF94';

/**
 * Each kind of point needs two gradients, because upper and lower triangles face opposite ways.
 * Offset 0 lies at the base in both, so the colour fades towards the tip. A target shares jade
 * with the even points but keeps more of it at the tip, 0.35 against 0.12.
 */
export const WoodShades = memo(function WoodShades({ id }: { id: string }) {
  return (
    <Defs>
      <LinearGradient id={`${id}frame`} x1="0" x2="1" y1="0" y2="1">
        <Stop offset="0" stopColor="#B57B46" />
        <Stop offset="0.5" stopColor="#7F4C26" />
        <Stop offset="1" stopColor="#9C6435" />
      </LinearGradient>
      <LinearGradient id={`${id}field`} x1="0" x2="0" y1="0" y2="1">
        <Stop offset="0" stopColor="#3B2218" />
        <Stop offset="0.5" stopColor="#4A2C1E" />
        <Stop offset="1" stopColor="#3B2218" />
      </LinearGradient>
      {(['odd', 'even', 'target'] as const).map((kind) =>
        [true, false].map((top) => (
          <LinearGradient
            id={`${id}${kind}${top ? 'Top' : 'Bottom'}`}
            key={`${kind} ${top}`}
            x1="0"
            x2="0"
            y1={top ? '0' : '1'}
            y2={top ? '1' : '0'}
          >
            <Stop
              offset="0"
              stopColor={kind === 'odd' ? hues.coral : hues.jade}
              stopOpacity={kind === 'target' ? 1 : 0.95}
            />
            <Stop
              offset="1"
              stopColor={kind === 'odd' ? hues.coral : hues.jade}
              stopOpacity={kind === 'target' ? 0.35 : 0.12}
            />
          </LinearGradient>
        )),
      )}
    </Defs>
  );
});

type WoodworkProps = { board: BoardMeasures; id: string };

/** The board without its points and checkers. */
export const Woodwork = memo(function Woodwork({ board, id }: WoodworkProps) {
  const { side, height, inset, row, middle } = board;
  // A leaf holds six points side by side and both rows with the gap between them. At a width of
  // 460 that is 6 × 30.25 = 181.5 by 313 − 16 = 297.
  const leaf = { width: 6 * board.point, height: height - 2 * inset };
  // The middle of the bar, not of the whole board, since the tray takes space on the right. At a
  // width of 460, x is 192.5 + 16 = 208.5 and not 230.
  const centre = { x: board.barLeft + board.bar / 2, y: height / 2 };
  // Later elements cover earlier ones, so the frame and its grain must come before the leaves and
  // trays. The tray tops have to match those of `trayFrame`, where the marks and touch areas go.
  return (
    <G>
      <Rect fill={`url(#${id}frame)`} height={height} rx={inset + 3} width={side} />
      <Path d={grain(board)} fill="none" stroke="#4A2912" strokeOpacity={0.35} strokeWidth={0.8} />
      {[board.left, board.right].map((x) => (
        <Rect
          fill={`url(#${id}field)`}
          key={x}
          stroke={inlay}
          strokeOpacity={0.75}
          strokeWidth={1}
          x={x}
          y={inset}
          {...leaf}
        />
      ))}
      {[inset, inset + row + middle].map((y) => (
        <Rect
          fill="#2A1710"
          height={row}
          key={y}
          rx={3}
          stroke={inlay}
          strokeOpacity={0.5}
          width={board.tray}
          x={board.trayLeft}
          y={y}
        />
      ))}
      <Star {...centre} size={board.bar * 0.34} />
      <Star size={middle * 0.5} x={board.left + leaf.width / 2} y={centre.y} />
      <Star size={middle * 0.5} x={board.right + leaf.width / 2} y={centre.y} />
    </G>
  );
});

/** Returns the path of the wood grain: long waves along the frame and the bar. */
function grain({ side, height, inset, barLeft, bar }: BoardMeasures): string {
  // The control point sits 1.6 lower than the ends, which bends each line by 0.8. It moves from
  // 0.2 to 0.65 of the width over the four lines, so that their bends do not align.
  const along = [inset * 0.35, inset * 0.7, height - inset * 0.65, height - inset * 0.3].map(
    (y, line) => `M4 ${y}Q${side * (0.2 + line * 0.15)} ${y + 1.6} ${side - 4} ${y}`,
  );
  const across = [0.2, 0.42, 0.6, 0.82].map((part, line) => {
    const x = barLeft + bar * part;
    return `M${x} ${inset}Q${x + 2.5} ${height * (0.25 + line * 0.15)} ${x} ${height - inset}`;
  });
  // Every piece starts with an absolute `M`, so they join into one path without separators.
  return [...along, ...across].join('');
}

/** An eight-pointed star of mother-of-pearl. */
function Star({ x, y, size }: { x: number; y: number; size: number }) {
  // Sixteen corners, 22.5 degrees apart, alternate between the full reach and 0.62 of it, which
  // gives eight tips. Corner 0 points right.
  const corners = Array.from({ length: 16 }, (_, corner) => {
    const angle = (corner * Math.PI) / 8;
    const reach = corner % 2 ? size * 0.62 : size;
    return `${x + reach * Math.cos(angle)},${y + reach * Math.sin(angle)}`;
  });
  return <Polygon fill="#F7E7CB" opacity={0.85} points={corners.join(' ')} />;
}

type InlaidPointProps = {
  board: BoardMeasures;
  id: string;
  point: number;
  /** While some points are targets, all others are faded. */
  state: 'idle' | 'target' | 'faded';
  /** Whether the last turn left or reached it. */
  recent: boolean;
};

export const InlaidPoint = memo(function InlaidPoint(props: InlaidPointProps) {
  const { board, id, point, state, recent } = props;
  const frame = pointFrame(board, point);
  const target = state === 'target';
  // Being a target overrides the parity. Facing points add up to 25, as 13 and 12 do, so one is
  // always odd and the other even.
  const kind = target ? 'target' : point % 2 ? 'odd' : 'even';
  return (
    <G>
      <Polygon
        fill={`url(#${id}${kind}${isTop(point) ? 'Top' : 'Bottom'})`}
        opacity={state === 'faded' ? 0.4 : 1}
        points={triangle(frame, isTop(point))}
        stroke={target ? '#B8FFE9' : inlay}
        strokeOpacity={target ? 0.9 : 0.35}
        strokeWidth={target ? 1.2 : 0.6}
      />
      {recent && (
        <Rect
          fill="#FFF4E0"
          height={frame.height}
          opacity={0.16}
          width={frame.width}
          x={frame.left}
          y={frame.top}
        />
      )}
    </G>
  );
});

/**
 * The base lies on the board's edge and the tip stops 6% short of the row's inner end. For point
 * 13 on a board 460 wide, the base is at y = 8 and the tip at 8 + 132.54 = 140.54. The 5% left
 * free on either side keeps neighbouring triangles apart.
 */
function triangle({ left, top, width, height }: Box, hangs: boolean): string {
  const base = hangs ? top : top + height;
  const tip = hangs ? top + height * 0.94 : top + height * 0.06;
  return `${left + width * 0.05},${base} ${left + width * 0.95},${base} ${left + width / 2},${tip}`;
}
