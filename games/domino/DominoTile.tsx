import Svg, { Circle, G, Rect } from 'react-native-svg';

import { hues } from '@/packages/ui/palette';

import { TILE } from './tile-size';

const body = hues.ivory;
const edge = '#C9BDB1';
const ink = hues.midnight;
/** The height of the darker bottom edge, which makes the tile look solid. */
const thickness = 3;
const face = { size: 30, margin: 5 };
/** From the middle of a pip to the middle of the next one. */
const pitch = 9;

/** The pips of each face, as cells of a 3 by 3 grid that are counted from the top left. */
const patterns = [[], [4], [0, 8], [0, 4, 8], [0, 2, 6, 8], [0, 2, 4, 6, 8], [0, 2, 3, 5, 6, 8]];

function DominoFace({ value, x, y }: { value: number; x: number; y: number }) {
  return (
    <G x={x + face.size / 2} y={y + face.size / 2}>
      {patterns[value].map((cell) => (
        <Circle
          key={cell}
          cx={((cell % 3) - 1) * pitch}
          cy={(Math.floor(cell / 3) - 1) * pitch}
          fill={ink}
          r={3}
        />
      ))}
    </G>
  );
}

type DominoTileProps = {
  tile: { a: number; b: number };
  small?: boolean;
  /** The length of the tile in layout points, where it has to fit a given space. */
  length?: number;
  /** Draws the tile upright, with `a` on top, where the chain turns a corner. */
  upright?: boolean;
};

/** A tile. When it lies flat, its face `a` is on the left in every language. */
export function DominoTile({
  tile: { a, b },
  small = false,
  length = small ? TILE.smallLong : TILE.long,
  upright = false,
}: DominoTileProps) {
  const across = TILE.short - thickness;
  const width = upright ? across : TILE.long;
  const height = (upright ? TILE.long : across) + thickness;
  const scale = length / TILE.long;
  const second = TILE.long - face.margin - face.size;
  const middle = TILE.long / 2;
  return (
    <Svg height={height * scale} viewBox={`0 0 ${width} ${height}`} width={width * scale}>
      <Rect fill={edge} height={height} rx={8} width={width} />
      <Rect fill={body} height={height - thickness} rx={8} width={width} />
      <Rect
        fill={ink}
        fillOpacity={1 / 3}
        height={upright ? 1 : 28}
        width={upright ? 28 : 1}
        x={upright ? 6 : middle - 0.5}
        y={upright ? middle - 0.5 : 6}
      />
      <DominoFace value={a} x={face.margin} y={face.margin} />
      <DominoFace value={b} x={upright ? face.margin : second} y={upright ? second : face.margin} />
    </Svg>
  );
}
