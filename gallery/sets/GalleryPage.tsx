/*
 * Stacks the page from absolutely placed layers: room image, felt, fan of cards, darkening
 * gradients, a press area over everything, and finally the texts and the button. The later a layer
 * comes, the higher it lies, so the press area has to stay below the button. The texts let touches
 * through to it. All sizes follow from the given width and height, so nothing has to be measured.
 * The area and the button both report the set through `onOpen`.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TableThemeId } from '@/contracts/table/themes';
import { isNewTheme } from '@/gallery/featured';
import { SplitArrows } from '@/gallery/glyphs';
import { shopWords } from '@/gallery/shop-copy';
import { storeWords } from '@/gallery/store-copy';
import { THEME_STORIES } from '@/gallery/stories';
import { labelStyle, proseStyle } from '@/gallery/text-styles';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { gradients } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { isRtl, lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { isolate } from '@/progression/isolate';
import { Felt } from '@/table/felt/Felt';
import { TABLE } from '@/table/look';
import { themeImages } from '@/table/themes/art';
import { DEFAULT_THEME, RARITY_TINT, TABLE_THEMES } from '@/table/themes/themes';

import { Fan } from './Fan';
import { PartChip } from './PartChip';
import { Ribbon } from './Ribbon';
import { SetName } from './SetName';

type GalleryPageProps = {
  id: TableThemeId;
  lang: Locale;
  width: number;
  /**
   * The parent decides the size. The layers have no natural height of their own, as nearly all are
   * taken out of the layout flow.
   */
  height: number;
  /** The number of this page, counted from 1. */
  place: number;
  total: number;
  featured: boolean;
  /** Whether this is the set of the player's own table. */
  chosen: boolean;
  /**
   * The page is memoised, so a parent that passes a new function on each render makes every page
   * render again.
   */
  onOpen: (id: TableThemeId) => void;
};

/** A large page that presents a set: its table, its cards and a short text that advertises it. */
export const GalleryPage = memo(function GalleryPage(props: GalleryPageProps) {
  const { id, lang, width, height, place, total, featured, chosen, onOpen } = props;
  const theme = TABLE_THEMES[id];
  const words = storeWords[lang];
  const { pitch, felt, ambience } = THEME_STORIES[lang][id];
  // Has to be a colour of the form #RRGGBB, because two digits for the opacity are appended below,
  // as in `${tint}B3`.
  const tint = RARITY_TINT[theme.rarity];
  // A narrow page leaves out the chip for the ambience, drops the word for a new set if the set is
  // featured, and stretches the button over the row.
  const tight = width < 290;
  // Beside a long name, the name in the other language may move to a second row. The chips then get
  // only one row, or they could lie over the cards.
  const longName = theme.names[lang].length > 13;

  // For a page of 300 × 400, the felt is 240 wide and 134 high and begins at 60.
  const feltWidth = Math.round(0.8 * width);
  const feltHeight = Math.round(0.56 * feltWidth);
  const feltTop = Math.round(0.15 * height);
  // A tenth of the width, but from 26 to 40: a page of 250 gets cards of 26, one of 300 gets 30
  // and one of 450 gets 40. The fan begins one card width above the felt's lower edge. As a card
  // is 1.4 times as high as wide, the cards reach beyond that edge.
  const card = Math.max(26, Math.min(40, Math.round(0.1 * width)));

  // The default set is never marked as new. A featured set on a narrow page is not marked either,
  // which keeps the ribbon short.
  const tagged = id !== DEFAULT_THEME && !(tight && featured) && isNewTheme(theme);
  // Parts that do not apply are `false` and are removed before joining, so no separator is left
  // without a word. The result is both the visible ribbon and a part of the spoken label.
  const ribbon = [
    featured && words.featured,
    shopWords[lang].rarity[theme.rarity],
    tagged && words.isNew,
  ]
    .filter(Boolean)
    .join(' · ');
  // `replace` with a string changes only the first match, so a translation may contain each
  // placeholder once. This sentence is only spoken; the short count in the corner is hidden from
  // screen readers in return.
  const position = words.pageOf.replace('{n}', String(place)).replace('{total}', String(total));

  // The press area is a sibling of the button, not its parent, so each has its own label and focus
  // and one touch never triggers both. The dark gradient is clear down to 34% of the height and
  // nearly opaque at the bottom, where the texts stand. `chosen` follows the tinted border in the
  // style list and so replaces its colour and width.
  return (
    <View
      style={[
        styles.page,
        { width, height, backgroundColor: theme.room.base, borderColor: `${tint}B3` },
        chosen && styles.chosen,
      ]}
      testID={`gallery-page-${id}`}
    >
      <Image
        resizeMode="cover"
        source={themeImages[theme.room.image]}
        style={[StyleSheet.absoluteFill, styles.room]}
      />
      <View style={[styles.felt, { top: feltTop }]}>
        <Felt h={feltHeight} theme={theme} w={feltWidth} />
      </View>
      <View
        style={[
          styles.fan,
          { top: feltTop + feltHeight - card, [isRtl(lang) ? 'left' : 'right']: 16 },
        ]}
      >
        <Fan card={card} id={id} />
      </View>
      <LinearGradient
        colors={['#07092000', '#07092000', '#070920C7', '#070920F5']}
        locations={[0, 0.34, 0.66, 1]}
        style={StyleSheet.absoluteFill}
      />
      <LinearGradient
        colors={[`${tint}00`, `${tint}EE`, `${tint}00`]}
        end={{ x: 1, y: 0 }}
        start={{ x: 0, y: 0 }}
        style={styles.edge}
      />

      <Press
        aria-label={[theme.names[lang], ribbon, pitch, position].join(' · ')}
        aria-selected={chosen}
        onPress={() => onOpen(id)}
        role="button"
        style={styles.tap}
        testID={`gallery-tap-${id}`}
      />
      <View style={[styles.top, lineStyle(lang)]}>
        <Ribbon lang={lang} text={ribbon} tint={tint} />
        <Text
          aria-hidden
          maxFontSizeMultiplier={FIXED_TEXT_SCALE}
          numberOfLines={1}
          style={[labelStyle(11), styles.count]}
        >
          {isolate(`${place} / ${total}`, isRtl(lang))}
        </Text>
      </View>
      <View style={styles.bottom}>
        <SetName id={id} lang={lang} lines={1} size={width < 280 ? 24 : 28} />
        <Text
          maxFontSizeMultiplier={FIXED_TEXT_SCALE}
          numberOfLines={2}
          style={[proseStyle(13), styles.pitch, textStyle(lang)]}
        >
          {pitch}
        </Text>
        <View style={[styles.chips, lineStyle(lang), longName && styles.oneRow]}>
          <PartChip accent={theme.accent} lang={lang} part="felt" text={felt} />
          {!tight && <PartChip accent={theme.accent} lang={lang} part="ambience" text={ambience} />}
        </View>
        <View style={[styles.action, lineStyle(lang)]}>
          <Press
            aria-label={`${words.seeSet} · ${theme.names[lang]}`}
            onPress={() => onOpen(id)}
            role="button"
            style={({ pressed }) => [
              styles.button,
              tight && styles.wide,
              pressed && styles.pressed,
            ]}
            testID={`gallery-open-${id}`}
          >
            <LinearGradient colors={gradients.primary} style={StyleSheet.absoluteFill} />
            <View style={[styles.buttonRow, lineStyle(lang)]}>
              <SplitArrows color="#FFFFFF" size={16} />
              <Text
                maxFontSizeMultiplier={FIXED_TEXT_SCALE}
                numberOfLines={1}
                style={[labelStyle(14), styles.white]}
              >
                {words.seeSet}
              </Text>
            </View>
          </Press>
        </View>
      </View>
    </View>
  );
});

/**
 * `pointerEvents` keeps the page tappable through its texts: `none` ignores a view with all its
 * children, while `box-none` ignores only the view itself. `bottom` and `action` need `box-none`,
 * or the button inside them could not be pressed. `oneRow` cuts off whatever wraps below its 28
 * pixels.
 */
const styles = StyleSheet.create({
  page: { borderWidth: 1.5, borderRadius: 26, overflow: 'hidden' },
  chosen: { borderWidth: 2, borderColor: TABLE.mint },
  room: { width: '100%', height: '100%' },
  felt: { position: 'absolute', left: 0, right: 0, alignItems: 'center' },
  fan: { position: 'absolute' },
  edge: { position: 'absolute', top: 0, left: 0, right: 0, height: 2 },
  // Rounded like the page, for the focus ring.
  tap: { ...StyleSheet.absoluteFill, borderRadius: 24 },
  top: {
    position: 'absolute',
    top: 12,
    left: 12,
    right: 12,
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    pointerEvents: 'none',
  },
  count: {
    flexShrink: 0,
    paddingHorizontal: 9,
    paddingVertical: 2,
    borderRadius: 11,
    backgroundColor: '#0A0C28B3',
    overflow: 'hidden',
  },
  bottom: {
    position: 'absolute',
    left: 14,
    right: 14,
    bottom: 14,
    gap: 7,
    pointerEvents: 'box-none',
  },
  pitch: { color: '#E6E4F4', pointerEvents: 'none' },
  chips: { flexWrap: 'wrap', gap: 6, pointerEvents: 'none' },
  oneRow: { maxHeight: 28, overflow: 'hidden' },
  action: { pointerEvents: 'box-none' },
  button: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 18,
    borderRadius: 22,
    overflow: 'hidden',
  },
  wide: { flex: 1 },
  buttonRow: { alignItems: 'center', justifyContent: 'center', gap: 8 },
  white: { flexShrink: 1, color: '#FFFFFF' },
  pressed: { opacity: 0.85 },
});
