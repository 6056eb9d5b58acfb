/*
 * Draws the card back of each table set as a button in a Shelf grid, with a note below the grid.
 * Shelf measures its row and calls the render function with the width of one cell, from which the
 * size of the card and that of the name are derived. The texts are looked up by language, and a
 * tap only reports the set's id through `onOpen`.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TableThemeId } from '@/contracts/table/themes';
import { CardBack } from '@/gallery/sets/CardBack';
import { shelfColumns } from '@/gallery/shelf-layout';
import { shopWords } from '@/gallery/shop-copy';
import { storeWords } from '@/gallery/store-copy';
import { fittingSize, proseStyle, titleStyle } from '@/gallery/text-styles';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { hues } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { RARITY_TINT, TABLE_THEMES, THEME_IDS } from '@/table/themes/themes';

import { type ItemProps, Shelf } from './Shelf';

/**
 * Needs nothing but the width, so one function outside the component serves every render: 360
 * gives 4 card backs in a row, 299 gives 3.
 */
const columns = (width: number) => shelfColumns(width, 'backs');

type BackShelfProps = ItemProps & { lang: Locale; onOpen: (id: TableThemeId) => void };

/** All card backs. A tap on one opens the set to which it belongs. */
export const BackShelf = memo(function BackShelf({ item, lang, onOpen }: BackShelfProps) {
  const { withSet, backsNote } = storeWords[lang];
  return (
    <View style={styles.section}>
      <Shelf columns={columns} gap={8} lang={lang} testID="store-backs">
        {(width) =>
          THEME_IDS.map((id, index) => {
            const { names, rarity } = TABLE_THEMES[id];
            const origin = `${shopWords[lang].rarity[rarity]} · ${withSet}`;
            // The name may wrap onto two lines, so its longest word, not the whole name, decides
            // the text size. The cell leaves `width - 10` for text: 4 of padding and 1 of border
            // on either side.
            const longest = Math.max(...names[lang].split(' ').map((word) => word.length));
            // In a shelf 360 wide, a cell is (360 - 24) / 4 - 0.01 = 83.99 wide and its card
            // 65.99. From a cell width of 114 on, the card stays at 96.
            return (
              <Press
                aria-label={`${names[lang]} · ${origin}`}
                key={id}
                onPress={() => onOpen(id)}
                ref={index === 0 ? item : undefined}
                role="button"
                style={({ pressed }) => [
                  styles.cell,
                  { width, borderColor: `${RARITY_TINT[rarity]}55` },
                  pressed && styles.pressed,
                ]}
                testID={`store-back-${id}`}
              >
                <CardBack id={id} w={Math.min(96, width - 18)} />
                <Text
                  maxFontSizeMultiplier={FIXED_TEXT_SCALE}
                  numberOfLines={2}
                  style={[titleStyle(fittingSize(longest, width - 10, 13)), styles.centred]}
                >
                  {names[lang]}
                </Text>
                <Text
                  maxFontSizeMultiplier={FIXED_TEXT_SCALE}
                  style={[proseStyle(10.5), styles.centred]}
                >
                  {origin}
                </Text>
              </Press>
            );
          })
        }
      </Shelf>
      <Text style={[proseStyle(12), textStyle(lang)]}>{backsNote}</Text>
    </View>
  );
});

const styles = StyleSheet.create({
  section: { gap: 12 },
  cell: {
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 4,
    paddingVertical: 9,
    borderWidth: 1,
    borderRadius: 14,
    backgroundColor: hues.midnight,
  },
  pressed: { opacity: 0.85 },
  centred: { maxWidth: '100%', textAlign: 'center' },
});
