/*
 * Draws the felt in the middle of the table: a textured background, the strip that tells whose
 * turn it is, the two piles and the last move. `ShedFelt` stacks these from back to front and
 * hands the same table model and texts to each part. `Piles` measures the height it is given and
 * keeps it in its own state, which decides both the size of the cards and whether the piles carry
 * a name. The first drawing happens before that measurement, so it assumes unlimited room and may
 * be followed by a second one.
 */
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { fonts, hues } from '@/packages/ui/palette';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { TABLE } from '@/table/look';
import { themeTextures } from '@/table/themes/art';
import { useTableTheme } from '@/table/themes/ThemeProvider';

import type { SheddingWords } from './copy';
import { LastMove } from './LastMove';
import { ShedCardBack } from './ShedCardBack';
import { ShedCardFace } from './ShedCardFace';
import type { SheddingTableModel } from './table-model';
import { TurnStrip } from './TurnStrip';
import { categoryName, faceName } from './words';

type ShedFeltProps = {
  table: SheddingTableModel;
  copy: SheddingWords;
  compact?: boolean;
  /** Whether the game is over, so that no turn is shown. */
  final?: boolean;
};

/** The middle of the table, which all players may see. */
export function ShedFelt({ table, copy, compact = false, final = false }: ShedFeltProps) {
  const { felt, accent } = useTableTheme();
  // The order of the children matters, because later ones cover earlier ones: the texture, the
  // half-clear tint over it, then the content. The `66` after the accent is its opacity, 0x66 of
  // 0xFF or 40%, so the accent has to be a hex colour of six digits.
  return (
    <View
      style={[styles.felt, { backgroundColor: felt.tint[3], borderColor: `${accent}66` }]}
      testID={`shedding-table-${table.revision}`}
    >
      <Image
        aria-hidden
        resizeMode="repeat"
        source={themeTextures[felt.texture]}
        style={[styles.cover, { opacity: 0.55 }]}
      />
      <View style={[styles.cover, { backgroundColor: felt.tint[2], opacity: 0.5 }]} />
      {!final && <TurnStrip copy={copy} table={table} />}
      <Piles compact={compact} copy={copy} table={table} />
      <LastMove copy={copy} table={table} />
    </View>
  );
}

/**
 * Shared by the styles and by the sum that decides whether names fit: the line height of a name
 * and the gap above it. If a style used its own number, that sum would no longer match the layout.
 */
const LABEL = 20;
const LABEL_GAP = 10;

/**
 * Draws the two piles. If the felt is too low, it hides their names first, then makes the cards
 * smaller.
 */
function Piles({ table, copy, compact }: Omit<ShedFeltProps, 'final'>) {
  // Infinity until `onLayout` reports a height, so that the first drawing has names and cards at
  // full size.
  const [room, setRoom] = useState(Infinity);
  // The height of the top card at full size. It has to equal the height given to `card` for `top`
  // below, or the scale would not fit the room.
  const wanted = compact ? 70 : 84;
  // In the full size, names need 84 + 10 + 20 = 114 of height; in the compact size, 70 + 10 + 20 =
  // 100.
  const labelled = room >= wanted + LABEL_GAP + LABEL;
  const card = (height: number, width: number) => {
    // Never enlarges a card. With a room of 63 in the full size the scale is 0.75, so the top card
    // becomes 45 by 63 and a back 39 by 55.
    const scale = Math.min(1, room / wanted);
    return { w: Math.round(width * scale), h: Math.round(height * scale) };
  };
  const back = compact ? card(62, 44) : card(73, 52);
  const top = compact ? card(70, 50) : card(84, 60);
  const { topCard, drawCount } = table;
  // The discard pile is read out as one image, so its name is still spoken when the visible one is
  // hidden. Under the face lie two backs, where one number is both shift and angle: -6 moves a
  // back 6 to the left and turns it by -6 degrees. The draw pile takes the height of the top card
  // as well, which keeps both piles and their names level.
  return (
    <View
      onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.height)}
      style={[styles.piles, lineStyle(table.layoutDirection === 'rtl')]}
    >
      <View
        accessible
        aria-label={`${copy.discard}: ${faceName(copy, topCard)} ${categoryName(copy, topCard.category)}`}
        role="img"
        style={styles.pile}
      >
        <View style={[styles.cards, { width: top.w, height: top.h }]}>
          {[-6, 4].map((degrees) => (
            <View
              key={degrees}
              style={[
                styles.under,
                { transform: [{ translateX: degrees }, { rotate: `${degrees}deg` }] },
              ]}
            >
              <ShedCardBack {...back} />
            </View>
          ))}
          <ShedCardFace card={topCard} {...top} />
        </View>
        {labelled && <PileName>{copy.discard}</PileName>}
      </View>
      <View style={styles.pile}>
        <View style={[styles.cards, { height: top.h }]}>
          <View>
            <ShedCardBack {...back} />
            <View style={styles.badge}>
              <Text allowFontScaling={false} style={styles.count} testID="shedding-pile-count">
                {drawCount}
              </Text>
            </View>
          </View>
        </View>
        {labelled && <PileName>{copy.drawPile}</PileName>}
      </View>
    </View>
  );
}

/** The name grows only a little with large letters, as both have to fit side by side. */
function PileName({ children }: { children: string }) {
  return (
    <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={styles.label}>
      {children}
    </Text>
  );
}

/**
 * `cards` also centres the backs in `under`, which are placed absolutely but set no edge of their
 * own.
 */
const styles = StyleSheet.create({
  felt: {
    flexGrow: 1,
    flexShrink: 1,
    alignItems: 'center',
    gap: 6,
    padding: 10,
    borderRadius: 24,
    borderWidth: 2,
    overflow: 'hidden',
    // In a browser, a finger that rests on the felt would select a word and open a menu.
    userSelect: 'none',
  },
  // `auto`, or the picture has its own size. Phones would leave the felt's padding out of 100%.
  cover: { ...StyleSheet.absoluteFill, width: 'auto', height: 'auto' },
  piles: { flexGrow: 1, flexShrink: 1, alignItems: 'center', justifyContent: 'center', gap: 26 },
  pile: { alignItems: 'center', gap: LABEL_GAP },
  cards: { alignItems: 'center', justifyContent: 'center' },
  under: { position: 'absolute' },
  badge: {
    position: 'absolute',
    right: -10,
    bottom: -8,
    width: 26,
    height: 26,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 13,
    backgroundColor: TABLE.mintDeep,
  },
  count: { fontFamily: fonts.bold, fontSize: 13, lineHeight: 20, color: TABLE.navy },
  label: {
    paddingHorizontal: 8,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: `${hues.abyss}B3`,
    fontFamily: fonts.text,
    fontSize: 12,
    lineHeight: LABEL,
    color: TABLE.cream,
  },
});
