/*
 * Draws the gallery's icons as vector shapes in a box of 24 by 24 units, which `Glyph` scales to
 * the wanted size and hides from screen readers. Each icon takes its one colour from the caller
 * and gets its depth from opacity or outlines.
 */
import type { ReactNode } from 'react';
import Svg, { Circle, Ellipse, G, Path, Rect } from 'react-native-svg';

import type { SetPart } from './set-parts';

type GlyphProps = { size?: number; color: string };

function Glyph({ size, children }: { size: number; children: ReactNode }) {
  return (
    <Svg aria-hidden height={size} viewBox="0 0 24 24" width={size}>
      {children}
    </Svg>
  );
}

/**
 * Spread into open strokes, whose ends and corners would otherwise be cut square.
 */
const round = { strokeLinecap: 'round', strokeLinejoin: 'round' } as const;

/**
 * The outline shared by the back and the face. It is centred in the box: 6 + 12 + 6 across and 3 +
 * 18 + 3 down.
 */
const CARD = { x: 6, y: 3, width: 12, height: 18, rx: 2 };

/** The icon of each part, drawn in a single colour. */
const parts: Record<SetPart, (color: string) => ReactNode> = {
  felt: (color) => <Ellipse cx={12} cy={12} fill={color} fillOpacity={0.55} rx={8} ry={9.5} />,
  rim: (color) => <Ellipse cx={12} cy={12} rx={9} ry={10.5} stroke={color} strokeWidth={2.4} />,
  room: (color) => (
    <Path d="M3 20V10L12 4L21 10V20ZM9 20V15H15V20" stroke={color} strokeWidth={2} {...round} />
  ),
  // With one colour for both shapes, the diamond stands out because the card beneath it is partly
  // transparent.
  back: (color) => (
    <G fill={color}>
      <Rect {...CARD} fillOpacity={0.55} />
      <Path d="M12 8L15 12L12 16L9 12Z" />
    </G>
  ),
  face: (color) => (
    <G>
      <Rect {...CARD} stroke={color} strokeWidth={2} />
      <Path
        d="M12 13.4C9.6 11.8 9 10.9 9 10.2C9 8.8 11 8.4 12 9.9C13 8.4 15 8.8 15 10.2C15 10.9 14.4 11.8 12 13.4Z"
        fill={color}
      />
    </G>
  ),
  // The radius of 4.5 is half the height, which makes the ends round. The dot sits at 8 + 4.5 =
  // 12.5, the middle of the plate.
  plate: (color) => (
    <G>
      <Rect height={9} rx={4.5} stroke={color} strokeWidth={2} width={20} x={2} y={8} />
      <Circle cx={7} cy={12.5} fill={color} r={2} />
    </G>
  ),
  ambience: (color) => (
    <Path
      d="M12 2L13.6 7L18.6 8.6L13.6 10.2L12 15L10.4 10.2L5.4 8.6L10.4 7ZM18 15L18.8 17.2L21 18L18.8 18.8L18 21L17.2 18.8L15 18L17.2 17.2Z"
      fill={color}
    />
  ),
  win: (color) => (
    <Path
      d="M12 2V6M12 18V22M2 12H6M18 12H22M5 5L8 8M16 16L19 19M19 5L16 8M8 16L5 19"
      stroke={color}
      strokeWidth={2}
      {...round}
    />
  ),
};

/**
 * SVG fills shapes with black by default. `fill="none"` on the group keeps the outlined parts
 * hollow, while shapes with a `fill` of their own override it.
 */
export function PartIcon({ part, size = 17, color }: GlyphProps & { part: SetPart }) {
  return (
    <Glyph size={size}>
      <G fill="none">{parts[part](color)}</G>
    </Glyph>
  );
}

export function SplitArrows({ size = 22, color }: GlyphProps) {
  return (
    <Glyph size={size}>
      <Path
        d="M3.5 12H20.5M8 7L3 12L8 17M16 7L21 12L16 17"
        fill="none"
        stroke={color}
        strokeWidth={2.2}
        {...round}
      />
    </Glyph>
  );
}

/**
 * Back points to where the reading direction begins: right in right-to-left languages, left in the
 * others.
 */
export function BackArrow({ rtl, size = 22, color }: GlyphProps & { rtl: boolean }) {
  return (
    <Glyph size={size}>
      <Path
        d={rtl ? 'M5 12H19M13 6L19 12L13 18' : 'M19 12H5M11 6L5 12L11 18'}
        fill="none"
        stroke={color}
        strokeWidth={2.4}
        {...round}
      />
    </Glyph>
  );
}
