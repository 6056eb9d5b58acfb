/*
 * Draws two small vector pictures, a notebook with a pen and a tawla board. Both hand their props
 * to `Mark`, which sets the size and what screen readers are told, and both draw on its grid of 64
 * by 64 units, so their coordinates are not pixels. Shapes are painted in the order in which they
 * are written, later ones on top. Each picture defines its gradients first, and its shapes then
 * refer to them by ID.
 */
import { type PropsWithChildren, useId } from 'react';
import { View } from 'react-native';
import Svg, { Circle, Defs, G, LinearGradient, Path, Polygon, Rect, Stop } from 'react-native-svg';

import { hues } from '@/packages/ui/palette';

type MarkProps = { size?: number; label?: string };

/** Without a label, the mark is only decoration, which screen readers skip. */
function Mark({ size = 64, label, children }: PropsWithChildren<MarkProps>) {
  // The `viewBox` stays at 64 units whatever the size, so at size 32 a stroke of 1.4 units is
  // drawn 0.7 wide. Only an undefined label hides the mark; an empty one does not.
  return (
    <View
      accessible={label !== undefined}
      aria-hidden={label === undefined}
      aria-label={label}
      role={label === undefined ? undefined : 'img'}
      style={{ width: size, height: size }}
    >
      <Svg height={size} viewBox="0 0 64 64" width={size}>
        {children}
      </Svg>
    </View>
  );
}

/**
 * The gradient starts at the top left of the shape it fills. With `down` it runs straight to the
 * bottom, otherwise diagonally to the bottom right.
 */
function Shade({ id, from, to, down }: { id: string; from: string; to: string; down?: boolean }) {
  return (
    <LinearGradient id={id} x1="0" x2={down ? '0' : '1'} y1="0" y2="1">
      <Stop offset="0" stopColor={from} />
      <Stop offset="1" stopColor={to} />
    </LinearGradient>
  );
}

/**
 * Both marks use this colour, so a change here also alters the dice on the tawla board.
 */
const navy = '#151A44';
const yellow = '#FFD166';

/** The score book: a ring-bound notebook and its pen. */
export function NotebookMark(props: MarkProps) {
  // Differs for each mounted mark, so that two marks on one page do not share gradient IDs. The
  // suffixes keep the gradients within one mark apart.
  const id = useId();
  // The page lies over the cover but starts 4 units further right, which leaves a strip of cover
  // beside the rings. The pen comes last, because it crosses the page and its lines.
  return (
    <Mark {...props}>
      <Defs>
        <Shade from="#FF8A7E" id={`${id}cover`} to="#E8392C" />
        <Shade from="#8DF5DD" id={`${id}pen`} to="#1FB88C" />
      </Defs>
      <Rect fill={`url(#${id}cover)`} height="52" rx="7" width="42" x="9" y="7" />
      <Rect
        fill={hues.ivory}
        height="50"
        rx="6"
        stroke={navy}
        strokeOpacity={0.15}
        width="40"
        x="13"
        y="5"
      />
      {[13, 23, 33, 43].map((y) => (
        <Circle cx="13" cy={y} fill={navy} key={y} r="2.6" stroke={yellow} strokeWidth="1.4" />
      ))}
      <G strokeLinecap="round" strokeWidth="1.4">
        <Path d="M19 17H48M19 24H48M19 31H48M19 38H48M19 45H48" stroke="#9DB9FF" />
        <Path d="M33 11V49" stroke="#E8392C" strokeOpacity={0.55} />
      </G>
      <Path
        d="M22 14.5h6M37 14.5h7M22 21.5h4M37 21.5h6M22 28.5h7M37 28.5h4"
        stroke={navy}
        strokeLinecap="round"
        strokeWidth="2"
      />
      <G stroke={navy} strokeLinejoin="round" strokeWidth="1.4">
        <Polygon fill={hues.ivory} points="30,52 35,56.5 27.5,59.5" />
        <Polygon fill={`url(#${id}pen)`} points="30,52 54,24 59,28.5 35,56.5" />
        <Path
          d="M54 24L56 21.7Q57.6 19.9 59.4 21.5L61.6 23.5Q63.2 25 61.6 26.5L59 28.5Z"
          fill={yellow}
        />
      </G>
      <Polygon fill={navy} points="28.4,56.9 30.3,58.5 27.5,59.5" />
    </Mark>
  );
}

/**
 * Pairs each column with each row to get the centres of the dots: two columns and three rows give
 * six points.
 */
const pips = (columns: number[], rows: number[]) =>
  columns.flatMap((x) => rows.map((y) => [x, y] as const));

/** Tawla: a board with two checkers and two dice. */
export function TawlaMark(props: MarkProps) {
  const id = useId();
  // The dice must follow the points of the board: the left die spans y 26 to 37 and covers tips
  // that end at 28 and 36. Their dots come last, 2 × 3 = 6 on the left die and 2 × 2 + 1 = 5 on
  // the right.
  return (
    <Mark {...props}>
      <Defs>
        <Shade from="#2A3278" id={`${id}board`} to={hues.midnight} />
        <Shade down from="#FFFFFF" id={`${id}light`} to="#F1D9BC" />
        <Shade down from="#3A4290" id={`${id}dark`} to="#0B0E28" />
      </Defs>
      <Rect
        fill={`url(#${id}board)`}
        height="48"
        rx="9"
        stroke={hues.coral}
        strokeWidth="1.6"
        width="56"
        x="4"
        y="8"
      />
      <Rect fill="#0B0E28" height="44" rx="1.5" width="3" x="30.5" y="10" />
      <G opacity={0.9}>
        {[8, 13.5, 19, 24.5].map((x, point) => (
          <Polygon
            fill={point % 2 ? hues.jade : hues.coral}
            key={x}
            points={`${x},11 ${x + 5},11 ${x + 2.5},28`}
          />
        ))}
        {[36, 41.5, 47, 52.5].map((x, point) => (
          <Polygon
            fill={point % 2 ? hues.coral : hues.jade}
            key={x}
            points={`${x},53 ${x + 5},53 ${x + 2.5},36`}
          />
        ))}
      </G>
      <Circle
        cx="42"
        cy="17"
        fill={`url(#${id}light)`}
        r="4.6"
        stroke={hues.coral}
        strokeWidth="1.2"
      />
      <Circle
        cx="21"
        cy="47"
        fill={`url(#${id}dark)`}
        r="4.6"
        stroke={hues.jade}
        strokeWidth="1.2"
      />
      <G fill={hues.ivory} stroke={navy} strokeOpacity={0.25}>
        <Rect height="11" rx="2.6" width="11" x="13" y="26" />
        <Rect height="11" rx="2.6" width="11" x="40" y="27" />
      </G>
      {pips([16, 21], [29, 31.5, 34]).map(([x, y]) => (
        <Circle cx={x} cy={y} fill={hues.coral} key={`${x} ${y}`} r="1.25" />
      ))}
      {[...pips([43, 48], [30, 35]), [45.5, 32.5]].map(([x, y]) => (
        <Circle cx={x} cy={y} fill={navy} key={`${x} ${y}`} r="1.25" />
      ))}
    </Mark>
  );
}
