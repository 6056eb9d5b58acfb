/*
 * Presents one set with its name, rarity, story and parts, and offers to use it at the player's
 * own table. Which set is shown is up to the parent: the chips just report a tap through
 * `onSwitch`. The choice for the table is separate and goes to the theme provider, so browsing the
 * sets does not change it. The note under the button follows the provider's current theme.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TableThemeId } from '@/contracts/table/themes';
import { ChoiceChips } from '@/gallery/ChoiceChips';
import { SplitArrows } from '@/gallery/glyphs';
import { SET_PARTS } from '@/gallery/set-parts';
import { PartTile } from '@/gallery/sets/PartTile';
import { Ribbon } from '@/gallery/sets/Ribbon';
import { SetName } from '@/gallery/sets/SetName';
import { shopWords } from '@/gallery/shop-copy';
import { storeWords } from '@/gallery/store-copy';
import { THEME_STORIES } from '@/gallery/stories';
import { proseStyle, titleStyle } from '@/gallery/text-styles';
import { isNarrow } from '@/packages/ui/layout';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { hues } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { isRtl, lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { TABLE } from '@/table/look';
import { useThemeChoice } from '@/table/themes/ThemeProvider';
import { DEFAULT_THEME, RARITY_TINT, TABLE_THEMES, THEME_IDS } from '@/table/themes/themes';
import { savedText } from '@/words/saved-text';

/**
 * `id` is the set on show, which can differ from the one the player uses. The parent has to pass
 * the new `id` after `onSwitch`, or the sheet stays as it is.
 */
export type PreviewSheetProps = {
  lang: Locale;
  id: TableThemeId;
  onSwitch: (id: TableThemeId) => void;
  /**
   * Called when the player wants to play with this set, after it has been chosen for their table.
   */
  onPlayTable?: () => void;
};

/** Describes a set and lets the player choose it for their own table. */
export function PreviewSheet({ lang, id, onSwitch, onPlayTable }: PreviewSheetProps) {
  // `theme` is the set in use at the player's table. It is compared with `id` to decide whether
  // the note with the tick appears.
  const { theme, choose } = useThemeChoice();
  const { width } = useWindowDimensions();
  const words = storeWords[lang];
  // `rarity` is renamed because the name is needed for the rarity of this set; `rarities` holds
  // the words for all of them.
  const { rarity: rarities, parts, includes, host } = shopWords[lang];
  const { rarity } = TABLE_THEMES[id];
  const story = THEME_STORIES[lang][id];
  // The later spread wins: where a part has a shared text, it replaces the one from the story. The
  // other parts keep the story's own text.
  const texts = { ...story, ...words.partsShared };
  // The set is chosen first, so the parent's callback runs after the request to change it. Without
  // a callback, the button just chooses the set and the sheet stays open.
  const play = () => {
    choose(id);
    onPlayTable?.();
  };
  // The hint about dragging is left out for the classic set, whose stage has no divider. In
  // right-to-left languages, the ribbon adds the English word for the rarity after a dot. The live
  // region is present even while it is empty, since screen readers announce changes inside a
  // region they already know, and may miss one that appears together with its text.
  return (
    <View style={styles.sheet} testID="theme-shop-preview">
      {id !== DEFAULT_THEME && (
        <View style={[styles.hint, lineStyle(lang)]}>
          <SplitArrows color={TABLE.mint} size={18} />
          <Text style={[proseStyle(12), styles.mint, textStyle(lang)]}>{words.dragHint}</Text>
        </View>
      )}
      <ChoiceChips
        ids={THEME_IDS}
        label={words.switcher}
        lang={lang}
        names={(set) => TABLE_THEMES[set].names[lang]}
        onChange={onSwitch}
        testID="preview-switch"
        value={id}
      />
      <View style={[styles.ribbon, lineStyle(lang)]}>
        <Ribbon
          lang={lang}
          text={
            isRtl(lang) ? `${rarities[rarity]} · ${shopWords.en.rarity[rarity]}` : rarities[rarity]
          }
          tint={RARITY_TINT[rarity]}
        />
      </View>
      <View style={styles.name}>
        <SetName id={id} lang={lang} size={26} />
        <Text style={[proseStyle(14), textStyle(lang)]}>{story.pitch}</Text>
      </View>

      <Text role="heading" style={[titleStyle(15), textStyle(lang)]}>
        {includes}
      </Text>
      <View style={[styles.parts, lineStyle(lang)]} testID="theme-included-parts">
        {SET_PARTS.map((part) => (
          <PartTile
            full={isNarrow(width)}
            id={id}
            key={part}
            label={parts[part]}
            lang={lang}
            part={part}
            text={texts[part]}
          />
        ))}
      </View>

      <Press
        onPress={play}
        role="button"
        style={({ pressed }) => [styles.play, pressed && styles.pressed]}
        testID="theme-shop-try"
      >
        <Text style={[titleStyle(16), styles.centred]}>{words.playFull}</Text>
      </Press>
      <LiveRegion answer>
        {id === theme.id && (
          <Text
            style={[proseStyle(12), styles.mint, styles.centred]}
          >{`✓ ${words.yourTable}`}</Text>
        )}
      </LiveRegion>
      <Text style={[proseStyle(11), styles.centred]}>{savedText(lang, host)}</Text>
    </View>
  );
}

/**
 * `flexShrink` lets the hint wrap beside its icon instead of running out of the row. The button
 * has a minimum height rather than a fixed one, so it can grow with larger text.
 */
const styles = StyleSheet.create({
  sheet: {
    gap: 12,
    padding: 14,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: '#FFFFFF33',
    borderRadius: 22,
    backgroundColor: '#12153A',
  },
  hint: { alignItems: 'center', gap: 8 },
  mint: { flexShrink: 1, color: TABLE.mint },
  ribbon: { alignItems: 'center' },
  name: { gap: 2 },
  parts: { flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 8 },
  play: {
    minHeight: 50,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: TABLE.mint,
    borderRadius: 16,
    backgroundColor: hues.teal,
  },
  pressed: { opacity: 0.8 },
  centred: { textAlign: 'center' },
});
