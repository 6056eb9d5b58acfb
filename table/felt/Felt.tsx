/*
 * Paints an oval table as a stack of SVG ellipses, each laid over the ones before it. Gradients
 * and texture patterns are defined first under ids unique to the instance, and the ellipses then
 * refer to them by name. From the outside in come a glow, the rim with its light and trim, a dark
 * seam, and the cloth with its tint, shade and dashed line.
 */
import { memo, useId } from 'react';
import Svg, {
  Defs,
  Ellipse,
  Image,
  LinearGradient,
  Pattern,
  RadialGradient,
  Stop,
} from 'react-native-svg';

import { type TextureName, themeTextures } from '@/table/themes/art';
import type { TableTheme } from '@/table/themes/theme';

const TILE = 128;

/** The oval table of a theme: its rim, its felt and the light on both. */
export const Felt = memo(function Felt({
  w,
  h,
  theme,
}: {
  w: number;
  h: number;
  theme: TableTheme;
}) {
  // On the web, SVG ids belong to the whole page, so without this prefix two tables could pick up
  // each other's gradients.
  const id = useId();
  const paint = (name: string) => `url(#${id}${name})`;
  // Insets count from a rim 5 units inside the drawing, which leaves room for the outer half of
  // the 10-wide glow. At width 360, `oval(0)` has an `rx` of 175 and `oval(13)` one of 162. The
  // limit at 0 prevents negative radii on a tiny table.
  const { felt, rim, accent } = theme;
  /** Returns an ellipse that lies this far inside the outer edge of the rim. */
  const oval = (inset: number) => ({
    cx: w / 2,
    cy: h / 2,
    rx: Math.max(0, w / 2 - 5 - inset),
    ry: Math.max(0, h / 2 - 5 - inset),
  });
  // An SVG shape is filled black by default, so an outline without this would hide what lies
  // beneath.
  const line = { fill: 'none' };

  // The rim's stops lie at `index / 2`, so three colours fill 0 to 1; the tint has offsets for
  // four. Over a rim texture the colours drop to 0.45 opacity to let the grain through. The order
  // of the ellipses matters: the dark one at inset 11 shows as a seam of 2 units because the cloth
  // at 13 covers the rest.
  return (
    <Svg height={h} width={w}>
      <Defs>
        <Texture id={`${id}cloth`} name={felt.texture} />
        {rim.texture && <Texture id={`${id}wood`} name={rim.texture} />}
        <LinearGradient id={`${id}rim`} x1="0" x2="0" y1="0" y2="1">
          {rim.colors.map((color, index) => (
            <Stop key={index} offset={index / 2} stopColor={color} />
          ))}
        </LinearGradient>
        <LinearGradient id={`${id}light`} x1="0" x2="0" y1="0" y2="1">
          <Stop offset="0" stopColor="#FFFFFF" stopOpacity="0.22" />
          <Stop offset="0.45" stopColor="#FFFFFF" stopOpacity="0" />
          <Stop offset="1" stopColor="#000000" stopOpacity="0.45" />
        </LinearGradient>
        <RadialGradient cx="50%" cy="46%" fx="50%" fy="46%" id={`${id}tint`} r="54%">
          {felt.tint.map((color, index) => (
            <Stop key={index} offset={[0, 0.45, 0.85, 1][index]} stopColor={color} />
          ))}
        </RadialGradient>
        <RadialGradient cx="50%" cy="50%" fx="50%" fy="50%" id={`${id}shade`} r="50%">
          <Stop offset="0.72" stopColor="#000000" stopOpacity="0" />
          <Stop offset="1" stopColor="#000000" stopOpacity="0.38" />
        </RadialGradient>
      </Defs>

      <Ellipse {...oval(0)} {...line} stroke={accent} strokeOpacity="0.22" strokeWidth="10" />
      {rim.texture && <Ellipse {...oval(0)} fill={paint('wood')} />}
      <Ellipse {...oval(0)} fill={paint('rim')} fillOpacity={rim.texture ? 0.45 : 1} />
      <Ellipse {...oval(0)} fill={paint('light')} />
      <Ellipse {...oval(0)} {...line} stroke={accent} strokeOpacity="0.75" strokeWidth="1.6" />
      <Ellipse {...oval(8)} {...line} stroke={rim.trim} strokeOpacity="0.8" strokeWidth="1.4" />
      <Ellipse {...oval(11)} fill="#070920" fillOpacity="0.7" />

      <Ellipse {...oval(13)} fill={paint('cloth')} />
      <Ellipse {...oval(13)} fill={paint('tint')} fillOpacity={felt.tintOpacity} />
      <Ellipse {...oval(13)} fill={paint('shade')} />
      <Ellipse
        {...oval(30)}
        {...line}
        stroke="#FFFFFF"
        strokeDasharray="5 6"
        strokeOpacity="0.08"
        strokeWidth="1"
      />
    </Svg>
  );
});

/**
 * `userSpaceOnUse` keeps the tile at 128 units whatever the size of the oval, so a larger table
 * repeats the texture instead of stretching it.
 */
function Texture({ id, name }: { id: string; name: TextureName }) {
  return (
    <Pattern height={TILE} id={id} patternUnits="userSpaceOnUse" width={TILE}>
      <Image height={TILE} href={themeTextures[name]} preserveAspectRatio="none" width={TILE} />
    </Pattern>
  );
}
