/*
 * Draws one theme of the picker as a button: a gradient in the theme's colours, the back of its
 * cards, a small card face if there is room, and the name. All of this is looked up by `id` and
 * `lang`, and the tile keeps no state of its own. A press only hands the `id` to `onPress`. The
 * tile is memoized, so it skips the list's redraws as long as the caller passes the same
 * `onPress`.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { Image, StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TableThemeId } from '@/contracts/table/themes';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { fonts } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { PIP } from '@/table/cards/names';
import { glowStyle, TABLE } from '@/table/look';
import { themeImages } from '@/table/themes/art';
import { themeWords } from '@/table/themes/copy';
import type { FaceColors } from '@/table/themes/theme';
import { TABLE_THEMES } from '@/table/themes/themes';

import { PICKER_TILE } from './picker-layout';

type PickerTileProps = {
  id: TableThemeId;
  lang: Locale;
  rtl: boolean;
  chosen: boolean;
  disabled: boolean;
  /** Whether there is room for a small card face. */
  swatch: boolean;
  /**
   * Receives the tile's own id, so that one function can serve all tiles.
   */
  onPress: (id: TableThemeId) => void;
};

/** A button with a small preview of a theme, which chooses it. */
export const PickerTile = memo(function PickerTile({
  id,
  lang,
  rtl,
  chosen,
  disabled,
  swatch,
  onPress,
}: PickerTileProps) {
  // The gradient needs at least three entries in `felt.tint`: it goes from the room's base colour
  // through entry 2 to entry 1.
  const { names, room, felt, back, face } = TABLE_THEMES[id];
  const { current } = themeWords[lang];
  // The name is also the button's label. On the chosen tile the label adds the word that stands
  // beside the tick, so that the mark can be heard too. On screen, a long name shrinks to 0.8 of
  // its size, from 13 to 10.4, before it is cut off.
  const name = names[lang];
  return (
    <Press
      aria-disabled={disabled}
      aria-label={chosen ? `${name} · ${current}` : name}
      aria-selected={chosen}
      disabled={disabled}
      onPress={() => onPress(id)}
      role="button"
      style={({ pressed }) => [styles.tile, chosen && styles.chosen, pressed && styles.pressed]}
    >
      <LinearGradient
        colors={[room.base, felt.tint[2], felt.tint[1]]}
        end={{ x: 1, y: 1 }}
        start={{ x: 0, y: 0 }}
        style={[styles.ground, lineStyle(rtl)]}
      >
        <Image source={themeImages[back]} style={styles.back} />
        {swatch && <Swatch face={face} />}
        <View style={styles.words}>
          <Text
            adjustsFontSizeToFit
            maxFontSizeMultiplier={FIXED_TEXT_SCALE}
            minimumFontScale={0.8}
            numberOfLines={1}
            style={[styles.name, textStyle(rtl)]}
          >
            {name}
          </Text>
          {chosen && (
            <Text
              maxFontSizeMultiplier={FIXED_TEXT_SCALE}
              numberOfLines={1}
              style={[styles.current, textStyle(rtl)]}
            >
              {`✓ ${current}`}
            </Text>
          )}
        </View>
      </LinearGradient>
    </Press>
  );
});

/**
 * Shows the letter in the theme's red and the pip in its black, so that both inks can be judged on
 * one background. The text ignores the user's font scale because the box is fixed: lines of 12 and
 * 10 fill 22 of the 24 that the borders leave.
 */
function Swatch({ face }: { face: FaceColors }) {
  // 'none' is not a colour that a view can take, so such a face gets a faint black edge instead.
  const borderColor = face.border === 'none' ? '#00000033' : face.border;
  return (
    <View aria-hidden style={[styles.swatch, { backgroundColor: face.bg, borderColor }]}>
      <Text allowFontScaling={false} style={[styles.letter, { color: face.red }]}>
        A
      </Text>
      <Text allowFontScaling={false} style={[styles.pip, { color: face.black }]}>
        {PIP.spades}
      </Text>
    </View>
  );
}

/**
 * The thicker border of a chosen tile takes its room from the inside, since the height is fixed,
 * so rows keep the height that `pickerLayout` reports.
 */
const styles = StyleSheet.create({
  tile: {
    flex: 1,
    height: PICKER_TILE,
    borderWidth: 1,
    borderColor: '#FFFFFF2E',
    borderRadius: 14,
    overflow: 'hidden',
  },
  chosen: { borderWidth: 2, borderColor: TABLE.mint },
  pressed: { opacity: 0.85 },
  ground: { flex: 1, alignItems: 'center', gap: 6, paddingHorizontal: 7 },
  back: { width: 28, height: 39, borderWidth: 1, borderColor: '#FFFFFF55', borderRadius: 4 },
  swatch: {
    width: 18,
    height: 26,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 4,
  },
  letter: { fontFamily: fonts.bold, fontSize: 10, lineHeight: 12 },
  pip: { fontSize: 8, lineHeight: 10 },
  words: { flex: 1 },
  name: {
    ...glowStyle('#000000AA', 3),
    fontFamily: fonts.bold,
    fontSize: 13,
    lineHeight: 20,
    color: TABLE.cream,
  },
  current: { fontFamily: fonts.label, fontSize: 10.5, lineHeight: 16, color: TABLE.mint },
});
