/*
 * Draws the front of a playing card in two memoised layers. The outer one sets size, background,
 * shadow or ring, and lays a dark veil over the print for a dimmed card. The inner one draws
 * frames, the corner signs and the large middle pip, and passes its measures and ink on to the
 * corner. Both read the theme through the same hook and derive their measures from the same
 * `size`, `w` and `h`, so they agree without sharing an object.
 */
import { memo } from 'react';
import { StyleSheet, type TextStyle, View } from 'react-native';

import type { Suit } from '@/cards/trick/cards';
import { fonts } from '@/packages/ui/palette';
import { Text } from '@/packages/ui/text-views';
import { glowStyle, NIGHT } from '@/table/look';
import { useThemeChoice } from '@/table/themes/ThemeProvider';
import { contrast, wideFaceInks } from '@/table/themes/wide-print';

import {
  type CardKind,
  type CardMetrics,
  cornerSizes,
  faceMetrics,
  wideRankWidth,
} from './metrics';
import { PIP, rankLabel, red } from './names';

type CardFaceProps = {
  suit: Suit;
  rank: number;
  size?: CardKind;
  /** Override the measures of `size`. */
  w?: number;
  h?: number;
  /**
   * For a card in the hand: how much of its width stays in sight at least. Its neighbour may hide
   * the rest.
   */
  index?: number;
  /**
   * Has no visible effect in wide print, where the veil is left out.
   */
  dim?: boolean;
  /** The colour of a ring round the card. */
  ring?: string;
};

/**
 * The face of a card in the current theme. Hidden from screen readers: the component around it says
 * which card it is.
 */
export const CardFace = memo(function CardFace({
  suit,
  rank,
  size = 'hand',
  w,
  h,
  index,
  dim = false,
  ring,
}: CardFaceProps) {
  const { theme, wide } = useThemeChoice();
  const { face } = theme;
  // A missing height follows the width: a hand card of 58 by 82 with `w` 29 becomes 29 by 41. A
  // `w` of 0 counts as missing and gives the base width.
  const { w: width, h: height, radius } = faceMetrics(size, w, h);
  const shadow = size === 'mini' ? '0 1px 2px #00000055' : '0 2px 6px #00000066';
  // A ring replaces the drop shadow instead of adding to it.
  const boxShadow = ring ? `0 0 0 2px ${ring}, 0 0 9px ${ring}` : shadow;

  // The veil comes after the print so that it covers it. It is weaker, 0.3 instead of 0.46, on a
  // face whose contrast with black is below 4.
  return (
    <View
      aria-hidden
      style={{ width, height, borderRadius: radius, backgroundColor: face.bg, boxShadow }}
    >
      <Print h={h} index={index} rank={rank} size={size} suit={suit} w={w} />
      {dim && !wide && (
        <View
          style={[
            styles.layer,
            { borderRadius: radius, backgroundColor: NIGHT },
            { opacity: contrast(face.bg, '#000000') < 4 ? 0.3 : 0.46 },
          ]}
        />
      )}
    </View>
  );
});

/**
 * Carries the plain measures rather than a finished `CardMetrics`. `faceMetrics` builds a new
 * object for a resized card, and such a prop would defeat `memo` on each render of the card.
 */
type PrintProps = Required<Pick<CardFaceProps, 'suit' | 'rank' | 'size'>> &
  Pick<CardFaceProps, 'w' | 'h' | 'index'>;

/**
 * What is printed on a card. A component of its own, so that it is not drawn again when only `dim`
 * or `ring` changes.
 */
const Print = memo(function Print({ suit, rank, size, w, h, index }: PrintProps) {
  const { theme, wide } = useThemeChoice();
  const { face } = theme;
  const metrics = faceMetrics(size, w, h);
  const inks = wide ? wideFaceInks(face) : face;
  const color = red(suit) ? inks.red : inks.black;
  // The glow takes the ink chosen just above, so it matches the suit and the wide print's colours
  // too.
  const ink: TextStyle = face.glow ? { color, ...glowStyle(color, 5) } : { color };

  // A mini card gets no inner frame, and no middle pip either, since its `center` is 0. The inner
  // frame's radius shrinks with its inset, from 9 to 6.5 on a hand card, but not below 2.
  return (
    <>
      {face.border !== 'none' && (
        <View
          style={[
            styles.layer,
            { borderRadius: metrics.radius, borderColor: face.border },
            { borderWidth: face.glow ? 1.5 : 1 },
          ]}
        />
      )}
      {face.inner !== undefined && size !== 'mini' && (
        <View
          style={[
            styles.inner,
            { borderColor: face.inner, borderRadius: Math.max(2, metrics.radius - 2.5) },
          ]}
        />
      )}
      <Corner index={index} ink={ink} metrics={metrics} rank={rank} suit={suit} wide={wide} />
      {metrics.center > 0 && !wide && (
        <View style={[styles.layer, styles.middle]}>
          <Text
            allowFontScaling={false}
            style={[ink, { fontSize: metrics.center, lineHeight: metrics.center + 4 }]}
          >
            {PIP[suit]}
          </Text>
        </View>
      )}
    </>
  );
});

type CornerProps = {
  suit: Suit;
  rank: number;
  metrics: CardMetrics;
  ink: TextStyle;
  wide: boolean;
  index?: number;
};

function Corner({ suit, rank, metrics, ink, wide, index }: CornerProps) {
  // Of the ranks 2 to 14 this is the one whose label has two characters, so it needs its own
  // widths and tighter letter spacing.
  const ten = rank === 10;
  const print = cornerSizes(metrics, { ten, wide, strip: index });
  const { squeeze } = print;
  // Fixes the text box at the width from which `cornerSizes` worked out the squeeze. For a ten at
  // font size 29 that is 42.05; with a strip of 20 the factor is 15 / 42.05, about 0.357, so the
  // drawn rank is 15 wide.
  const rankWidth = wide && index !== undefined ? wideRankWidth(print.rank, ten) : undefined;
  // Narrows a sign towards the left, so that it stays in its corner.
  const narrowed = (factor: number): TextStyle =>
    factor === 1 ? {} : { transformOrigin: 'left', transform: [{ scaleX: factor }] };

  // A transform does not change the layout width. A squeezed rank still occupies its full box, and
  // a pip centred under it would stand too far right, so both start at the left edge.
  return (
    <View
      style={[
        styles.corner,
        { left: index === undefined ? 4 : 3 },
        squeeze.rank < 1 && styles.atStart,
      ]}
    >
      <Text
        allowFontScaling={false}
        numberOfLines={1}
        style={[
          styles.rank,
          ink,
          {
            width: rankWidth,
            fontSize: print.rank,
            lineHeight: print.rank + 2,
            letterSpacing: ten ? -1.2 : 0,
          },
          narrowed(squeeze.rank),
        ]}
      >
        {rankLabel(rank)}
      </Text>
      <Text
        allowFontScaling={false}
        style={[ink, { fontSize: print.pip, lineHeight: print.pip + 2 }, narrowed(squeeze.pip)]}
      >
        {PIP[suit]}
      </Text>
    </View>
  );
}

/**
 * `writingDirection` keeps the rank reading from left to right in a right-to-left language.
 */
const styles = StyleSheet.create({
  layer: StyleSheet.absoluteFill,
  inner: { position: 'absolute', top: 2.5, left: 2.5, right: 2.5, bottom: 2.5, borderWidth: 0.8 },
  corner: { position: 'absolute', top: 3, alignItems: 'center' },
  atStart: { alignItems: 'flex-start' },
  rank: { fontFamily: fonts.bold, textAlign: 'center', writingDirection: 'ltr' },
  middle: { alignItems: 'center', justifyContent: 'center' },
});
