/*
 * Draws the face of a card in layers, from the coloured ground up to the value, the corner marks
 * and the optional dimming. `ColorCardView` settles the size, shadow and value, and `Ground`
 * paints everything that belongs to the colour and kind in a single SVG. A card without a colour
 * takes the wild look throughout: a dark face, a four-coloured edge and a mint halo.
 */
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, G, LinearGradient, RadialGradient, Rect, Stop } from 'react-native-svg';

import type { ColorCard } from '@/contracts/table/color-cards';
import { hues } from '@/packages/ui/palette';
import { NIGHT, TABLE } from '@/table/look';

import { BigValue, CornerIndex, valueOf } from './card-print';
import { ActionSymbol, WildDiamond } from './card-symbols';
import { Shape } from './ColorShape';
import { COLOR_TONES } from './tones';

type ColorCardViewProps = {
  card: ColorCard;
  w: number;
  h: number;
  /** Darkens a card that cannot be played now. */
  dim?: boolean;
  /** Lights up a card that the player should notice, such as one that can be played now. */
  glow?: boolean;
};

const WILD_FACE = ['#283184', NIGHT];
/**
 * `Diagonal` spreads the four colours evenly along the edge, at 0, 1/3, 2/3 and 1.
 */
const WILD_EDGE = (['red', 'yellow', 'green', 'blue'] as const).map((it) => COLOR_TONES[it].from);

/** A card face up. Screen readers skip it, so another element has to name the card. */
export function ColorCardView({ card, w, h, dim = false, glow = false }: ColorCardViewProps) {
  // Can be empty, in which case no large value is drawn and the middle is left to what `Ground`
  // paints there.
  const value = valueOf(card);
  const radius = Math.round(0.12 * w);
  const halo = card.color ? COLOR_TONES[card.color].edge : TABLE.mint;
  // The halo grows with the card: a width of 60 gives 0.22 * 60, rounded to 13 px. The second
  // shadow keeps the card looking raised while it glows.
  const shadow = glow
    ? `0 0 ${Math.round(0.22 * w)}px ${halo}, 0 6px 10px #00000066`
    : '0 3px 7px #00000066';
  return (
    <View
      aria-hidden
      style={[styles.card, { width: w, height: h, borderRadius: radius, boxShadow: shadow }]}
    >
      <Ground card={card} glow={glow} h={h} radius={radius} w={w} />
      {value && <BigValue h={h} value={value} w={w} />}
      <CornerIndex card={card} h={h} w={w} />
      <CornerIndex card={card} h={h} turned w={w} />
      {dim && <View style={[styles.dim, { borderRadius: radius }]} />}
    </View>
  );
}

/**
 * The optional props are required here because `ColorCardView` has already filled in their
 * defaults. Dimming is left out, since it must cover the value and corners too.
 */
type GroundProps = Required<Omit<ColorCardViewProps, 'dim'>> & { radius: number };

function Ground({ card, w, h, radius, glow }: GroundProps) {
  // Keeps the gradient ids of one card apart from those of the others on a web page.
  const id = useId();
  const { color, kind } = card;
  // Stays empty for a card without a colour, and the choices below then fall back to the wild face
  // and edge.
  const tones = color && COLOR_TONES[color];
  const face = tones ? [tones.from, tones.to] : WILD_FACE;
  const edge = tones ? [tones.edge, `${tones.edge}8C`] : WILD_EDGE;
  // Widths up to 44 get the minimum of 2, so that the inner frame stays clear of the edge on small
  // cards.
  const inset = Math.max(2, 0.045 * w);
  const middle = { x: w / 2, y: h / 2 };
  // The shape is drawn in a square of 24 units. For a width of 60 the mark is 50.4 wide, which
  // makes the scale 2.1, and the translation centres it.
  const mark = 0.84 * w;
  // Gives the edge the same thicker stroke of 2.5 as a glowing card, so its colours can be seen.
  const wild = !color;
  return (
    <Svg height={h} style={StyleSheet.absoluteFill} width={w}>
      <Defs>
        <Diagonal colors={face} id={`${id}face`} />
        <Diagonal colors={edge} id={`${id}edge`} />
        <RadialGradient cx="30%" cy="10%" id={`${id}sheen`} r="80%">
          <Stop offset={0} stopColor="#FFFFFF" stopOpacity={0.34} />
          <Stop offset={1} stopColor="#FFFFFF" stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Rect fill={`url(#${id}face)`} height={h} rx={radius} width={w} />
      {color && (
        <G transform={`translate(${(w - mark) / 2} ${(h - mark) / 2}) scale(${mark / 24})`}>
          <Shape color={color} fill="#FFFFFF" fillOpacity={color === 'yellow' ? 0.3 : 0.16} />
        </G>
      )}
      <Rect fill={`url(#${id}sheen)`} height={h} rx={radius} width={w} />
      <Rect
        fill="none"
        height={h - 2 * inset}
        rx={Math.max(2, radius - 0.6 * inset)}
        stroke={tones ? tones.edge : '#FFFFFF'}
        strokeOpacity={tones ? 0.45 : 0.18}
        width={w - 2 * inset}
        x={inset}
        y={inset}
      />
      {tones && (kind === 'skip' || kind === 'reverse') && (
        <ActionSymbol {...middle} color={tones.glyph} kind={kind} outlined size={0.66 * w} />
      )}
      {kind === 'wild' && (
        <WildDiamond {...middle} r={0.36 * w} stroke={Math.max(1.5, 0.035 * w)} />
      )}
      {kind === 'wild-draw-four' && (
        <WildDiamond {...middle} r={0.3 * w} stroke={Math.max(1.5, 0.03 * w)} />
      )}
      <Rect
        fill="none"
        height={h - 1.5}
        rx={radius - 0.5}
        stroke={glow ? '#FFFFFF' : `url(#${id}edge)`}
        strokeWidth={glow || wild ? 2.5 : 1.5}
        width={w - 1.5}
        x={0.75}
        y={0.75}
      />
    </Svg>
  );
}

/** A gradient from the top left to the bottom right. */
function Diagonal({ id, colors }: { id: string; colors: readonly string[] }) {
  // Needs at least two colours, since the offset divides by the length less one: two colours land
  // at 0 and 1. They must also differ, because each serves as the key of its stop.
  return (
    <LinearGradient id={id} x1="0" x2="1" y1="0" y2="1">
      {colors.map((color, at) => (
        <Stop key={color} offset={at / (colors.length - 1)} stopColor={color} />
      ))}
    </LinearGradient>
  );
}

/**
 * `dim` lies over the finished card as a half-transparent sheet, so the colours underneath need no
 * darker variants.
 */
const styles = StyleSheet.create({
  card: { pointerEvents: 'none' },
  dim: { ...StyleSheet.absoluteFill, backgroundColor: `${hues.midnight}80` },
});
