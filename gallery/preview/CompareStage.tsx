/*
 * Frames the table preview and puts a bar with the back, divider and trick buttons over it. The
 * stage measures its own width, and the tables are drawn once that is known. It holds the number
 * of the current trick and the position of the divider, and passes both down. The buttons at the
 * ends and the dragging therefore work on the same `divided` object.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TableThemeId } from '@/contracts/table/themes';
import { BackArrow } from '@/gallery/glyphs';
import { shopWords } from '@/gallery/shop-copy';
import { storeWords } from '@/gallery/store-copy';
import { labelStyle } from '@/gallery/text-styles';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { Press } from '@/packages/ui/Press';
import { isRtl, lineStyle, nameLineFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { TABLE } from '@/table/look';
import { DEFAULT_THEME, TABLE_THEMES } from '@/table/themes/themes';

import { ComparedTables } from './ComparedTables';
import { SetLook } from './SetLook';
import { useSplit } from './use-split';

/** The height at the top of the tables that is kept free for the bar with the buttons. */
const STAGE_BAR = 58;

/**
 * `height` comes from the parent, while the width is measured here. `rounded` clips the tables to
 * round corners, through the hidden overflow of the stage.
 */
type CompareStageProps = {
  lang: Locale;
  id: TableThemeId;
  height: number;
  rounded: boolean;
  onClose: () => void;
};

/**
 * Compares a set's table with the classic one, on either side of a divider that can be dragged. The
 * classic set has nothing to be compared with, so its table is shown alone.
 */
export function CompareStage({ lang, id, height, rounded, onClose }: CompareStageProps) {
  // Stays 0 until the first layout. Until then the stage shows the base colour of the set's room.
  const [width, setWidth] = useState(0);
  // A counter rather than a flag, so that each press gives a new number and starts a trick, even
  // while another is being played.
  const [demo, setDemo] = useState(0);
  const classic = id === DEFAULT_THEME;
  // A split of 1 belongs to the classic table alone and 0 to the other set alone; 0.5 starts in
  // the middle. The hook is also called for the classic set, because React needs the same hooks in
  // every render. The first argument changes with the set and the width.
  const divided = useSplit(`${id}:${width}`, classic ? 1 : 0.5, width);
  // Both tables get the same measurements and the same trick number. That makes their felt, cards
  // and plates coincide, so the divider seems to cut through a single table.
  const look = { lang, width, height, top: STAGE_BAR, demo };

  // The bar comes after the tables so that it is drawn over them. It ends at 8 + 44 = 52, inside
  // the 58 that the tables keep free at the top.
  return (
    <View
      onLayout={({ nativeEvent }) => setWidth(Math.round(nativeEvent.layout.width))}
      style={[
        styles.stage,
        { height, backgroundColor: TABLE_THEMES[id].room.base },
        rounded && styles.rounded,
      ]}
      testID="compare-frame"
    >
      {width > 0 &&
        (classic ? (
          <SetLook {...look} id={id} />
        ) : (
          <ComparedTables divided={divided} id={id} look={look} />
        ))}
      <View style={[styles.bar, lineStyle(lang)]}>
        <Press
          aria-label={shopWords[lang].back}
          onPress={onClose}
          role="button"
          style={styles.back}
          testID="theme-shop-back"
        >
          <BackArrow color={TABLE.cream} rtl={isRtl(lang)} />
        </Press>
        {!classic && <DividerButtons lang={lang} moveTo={divided.moveTo} split={divided.split} />}
        <Press
          onPress={() => setDemo(demo + 1)}
          role="button"
          style={({ pressed }) => [styles.demo, pressed && styles.pressed]}
          testID="theme-shop-try-trick"
        >
          <Text
            {...nameLineFit}
            maxFontSizeMultiplier={FIXED_TEXT_SCALE}
            style={[labelStyle(11.5), styles.mint]}
          >
            {storeWords[lang].tryTrick}
          </Text>
        </Press>
      </View>
    </View>
  );
}

type EndsProps = { lang: Locale; split: number; moveTo: (split: number) => void };

/** Buttons that move the divider to either end, for players who do not want to drag it. */
function DividerButtons({ lang, split, moveTo }: EndsProps) {
  const { before, after } = shopWords[lang];
  // The classic side comes first, matching its place on the left of the stage.
  const ends = [
    { name: before, end: 1, testID: 'preview-before' },
    { name: after, end: 0, testID: 'preview-after-all' },
  ];
  return (
    <View style={styles.ends}>
      {ends.map(({ name, end, testID }) => {
        // Marks a button just when the divider is exactly at its end. At 0.5, neither is chosen.
        const chosen = split === end;
        return (
          <Press
            aria-selected={chosen}
            key={testID}
            onPress={() => moveTo(end)}
            role="button"
            style={[styles.end, chosen && styles.chosen]}
            testID={testID}
          >
            <Text
              maxFontSizeMultiplier={FIXED_TEXT_SCALE}
              style={[labelStyle(12.5), chosen && styles.navy]}
            >
              {name}
            </Text>
          </Press>
        );
      })}
    </View>
  );
}

/**
 * Two digits after a six-digit colour set its opacity: `66` is 40 percent, `99` 60 and `CC` 80.
 * `TABLE.mint` therefore has to be a six-digit hex colour.
 */
const styles = StyleSheet.create({
  stage: { overflow: 'hidden' },
  rounded: { borderRadius: 22 },
  bar: {
    position: 'absolute',
    top: 8,
    left: 10,
    right: 10,
    height: 44,
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
  },
  back: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: '#0A0C2899',
  },
  // In every language, each button stands on the side of its table.
  ends: { flexDirection: 'row', padding: 3, borderRadius: 19, backgroundColor: '#0A0C28CC' },
  end: { minHeight: 34, justifyContent: 'center', paddingHorizontal: 9, borderRadius: 17 },
  chosen: { backgroundColor: TABLE.cream },
  navy: { color: TABLE.navy },
  demo: {
    flexShrink: 1,
    minHeight: 40,
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: `${TABLE.mint}66`,
    borderRadius: 20,
    backgroundColor: '#0A0C28CC',
  },
  pressed: { opacity: 0.8 },
  mint: { color: TABLE.mint, textAlign: 'center' },
});
