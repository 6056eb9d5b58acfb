import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TableThemeId } from '@/contracts/table/themes';
import { proseStyle, titleStyle } from '@/gallery/text-styles';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { isRtl, lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { glowStyle } from '@/table/look';
import { TABLE_THEMES } from '@/table/themes/themes';

type SetNameProps = {
  id: TableThemeId;
  lang: Locale;
  size: number;
  /**
   * The most lines that the name may take in a space that cannot grow; the text size is then
   * limited, too. If it is missing, neither has a limit.
   */
  lines?: number;
};

/** A set's name, followed by its Arabic name, or by the English one if the app is in Arabic. */
export function SetName({ id, lang, size, lines }: SetNameProps) {
  const { names } = TABLE_THEMES[id];
  const second = isRtl(lang) ? 'en' : 'ar';
  const largest = lines === undefined ? undefined : FIXED_TEXT_SCALE;
  return (
    <View style={[styles.row, lineStyle(lang)]}>
      <Text
        maxFontSizeMultiplier={largest}
        numberOfLines={lines}
        role="heading"
        style={[titleStyle(size), textStyle(lang), glowStyle('#000000AA', 6)]}
      >
        {names[lang]}
      </Text>
      <Text
        maxFontSizeMultiplier={largest}
        numberOfLines={1}
        style={[proseStyle(12), textStyle(second)]}
      >
        {names[second]}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
});
