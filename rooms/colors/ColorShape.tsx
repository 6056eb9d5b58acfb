/*
 * Draws the sign of a card colour: a circle, triangle, square or diamond. `Shape` gives the bare
 * figure for use inside a drawing, and `ColorShape` wraps it in an `Svg` of its own with default
 * paint.
 */
import Svg, { Circle, type PolygonProps, Polygon, Rect } from 'react-native-svg';

import type { CardColor } from '@/contracts/table/color-cards';

import { COLOR_TONES } from './tones';

type ShapeProps = Pick<
  PolygonProps,
  'fill' | 'fillOpacity' | 'stroke' | 'strokeLinejoin' | 'strokeWidth'
> & { color: CardColor };

/** Each colour has a shape of its own, for players who cannot tell the colours apart. */
export function Shape({ color, ...paint }: ShapeProps) {
  // The coordinates belong to a box of 24 by 24, so a drawing that uses `Shape` must scale to
  // that. The space at the edges leaves room for the outline: a circle of radius 9 with a stroke
  // of 2 reaches from 2 to 22.
  switch (color) {
    case 'red':
      return <Circle cx={12} cy={12} r={9} {...paint} />;
    case 'yellow':
      return <Polygon points="12,3.2 21.2,19.6 2.8,19.6" {...paint} />;
    case 'blue':
      return <Rect height={17} rx={2} width={17} x={3.5} y={3.5} {...paint} />;
    case 'green':
      return <Polygon points="12,2.4 21.6,12 12,21.6 2.4,12" {...paint} />;
  }
}

type ColorShapeProps = { color: CardColor; size: number; fill?: string; stroke?: string };

export function ColorShape({
  color,
  size,
  fill = COLOR_TONES[color].from,
  stroke = '#FFFFFFCC',
}: ColorShapeProps) {
  return (
    <Svg aria-hidden height={size} viewBox="0 0 24 24" width={size}>
      <Shape color={color} fill={fill} stroke={stroke} strokeLinejoin="round" strokeWidth={2} />
    </Svg>
  );
}
