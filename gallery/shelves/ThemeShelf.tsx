/*
 * Shows the table sets as a grid of compact buttons, under a heading with their number and above
 * the switch for wide card faces. ThemeShelf reads the current theme, and Shelf supplies the width
 * of a card; each SetCard turns its id, that width and the language into a card tinted by the
 * set's own colours. A tap hands the id to `onOpen` and does not itself change the theme.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TableThemeId } from '@/contracts/table/themes';
import { CardBack } from '@/gallery/sets/CardBack';
import { indexColumns } from '@/gallery/shelf-layout';
import { shopWords } from '@/gallery/shop-copy';
import { storeWords } from '@/gallery/store-copy';
import { fittingSize, proseStyle, titleStyle } from '@/gallery/text-styles';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { Press } from '@/packages/ui/Press';
import { isRtl, lineStyle, nameLineFit, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { isolate } from '@/progression/isolate';
import { glowStyle, TABLE } from '@/table/look';
import { WideFaceToggle } from '@/table/picker/WideFaceToggle';
import { useThemeChoice } from '@/table/themes/ThemeProvider';
import { RARITY_TINT, TABLE_THEMES, THEME_IDS } from '@/table/themes/themes';

import { type ItemProps, Shelf } from './Shelf';

/**
 * `memo` compares these props by identity, so the parent must pass the same `onOpen` function each
 * time for a render to be skipped.
 */
type ThemeShelfProps = ItemProps & { lang: Locale; onOpen: (id: TableThemeId) => void };

/** All table sets as small cards. */
export const ThemeShelf = memo(function ThemeShelf({ item, lang, onOpen }: ThemeShelfProps) {
  // Read here once and passed down as `chosen`, so a card needs to know only whether it is the
  // current set.
  const { theme } = useThemeChoice();
  return (
    <View style={styles.section}>
      <Text role="heading" style={[titleStyle(17), textStyle(lang)]}>
        {`${storeWords[lang].allSets} · ${isolate(THEME_IDS.length, isRtl(lang))}`}
      </Text>
      <Shelf columns={indexColumns} gap={8} lang={lang} testID="theme-shop-grid">
        {(width) =>
          THEME_IDS.map((id, index) => (
            <SetCard
              chosen={id === theme.id}
              id={id}
              key={id}
              lang={lang}
              onOpen={onOpen}
              ref={index === 0 ? item : undefined}
              width={width}
            />
          ))
        }
      </Shelf>
      <View style={styles.wide}>
        <WideFaceToggle lang={lang} />
        <Text style={[proseStyle(12), styles.mint, textStyle(lang)]}>
          {shopWords[lang].wideFree}
        </Text>
      </View>
    </View>
  );
});

/**
 * `ref` is an ordinary prop here and is passed on to the Press. Only the first card gets one,
 * which lets the store scroll to the start of the grid.
 */
type SetCardProps = {
  ref?: Ref<View>;
  id: TableThemeId;
  lang: Locale;
  width: number;
  chosen: boolean;
  onOpen: (id: TableThemeId) => void;
};

function SetCard({ ref, id, lang, width, chosen, onOpen }: SetCardProps) {
  // The ground runs diagonally from the room's base colour through `felt.tint[2]` to
  // `felt.tint[1]`, so each set must define both of these tints.
  const { names, rarity, room, felt } = TABLE_THEMES[id];
  const tint = RARITY_TINT[rarity];
  // The whole name counts here, whereas BackShelf counts the longest word because it allows two
  // lines. The 58 covers 16 of padding, the card back of 30, the gap of 9 and up to 3 of border.
  // In a shelf 360 wide with two columns, a card is 175.99 wide, which leaves 117.99 for the name.
  const size = fittingSize(names[lang].length, width - 58, 14);
  const rare = shopWords[lang].rarity[rarity];
  return (
    <Press
      aria-label={`${names[lang]} · ${rare}`}
      aria-selected={chosen}
      onPress={() => onOpen(id)}
      ref={ref}
      role="button"
      style={({ pressed }) => [
        styles.card,
        { width, borderColor: `${tint}77` },
        chosen && styles.chosen,
        pressed && styles.pressed,
      ]}
      testID={`shop-card-${id}`}
    >
      <LinearGradient
        colors={[room.base, felt.tint[2], felt.tint[1]]}
        end={{ x: 1, y: 1 }}
        start={{ x: 0, y: 0 }}
        style={[styles.ground, lineStyle(lang)]}
      >
        <CardBack
          id={id}
          style={[styles.back, { transform: [{ rotate: isRtl(lang) ? '6deg' : '-6deg' }] }]}
          w={30}
        />
        <View style={styles.words}>
          <Text
            {...nameLineFit}
            maxFontSizeMultiplier={FIXED_TEXT_SCALE}
            style={[titleStyle(size), textStyle(lang), glowStyle('#000000AA', 3)]}
          >
            {names[lang]}
          </Text>
          <View style={[styles.rarity, lineStyle(lang)]}>
            <View style={[styles.dot, { backgroundColor: tint }]} />
            <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={[proseStyle(10.5), styles.rare]}>
              {rare}
            </Text>
          </View>
        </View>
      </LinearGradient>
    </Press>
  );
}

/**
 * `chosen` follows the rarity's border colour in the style list, so mint wins on the current set;
 * its border of 1.5 is the widest that the text size allows for. `overflow: 'hidden'` on the card
 * clips the gradient to the rounded corners.
 */
const styles = StyleSheet.create({
  section: { gap: 12 },
  wide: { gap: 4 },
  mint: { color: TABLE.mint },
  card: { borderWidth: 1, borderRadius: 16, overflow: 'hidden' },
  chosen: { borderWidth: 1.5, borderColor: TABLE.mint },
  pressed: { opacity: 0.85 },
  ground: { minHeight: 66, alignItems: 'center', gap: 9, paddingHorizontal: 8 },
  back: { borderWidth: StyleSheet.hairlineWidth, borderColor: '#FFFFFF77' },
  words: { flex: 1 },
  rarity: { alignItems: 'center', gap: 5 },
  dot: { width: 7, height: 7, borderRadius: 4 },
  // The dark shadow keeps the text legible on bright sets.
  rare: { color: TABLE.cream, ...glowStyle('#000000AA', 3) },
});
