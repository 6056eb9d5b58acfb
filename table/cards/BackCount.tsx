/*
 * Draws a small card back in the theme's image and accent colour, with a number beside it. One
 * scale factor sizes the picture and the text together.
 */
import { Image, StyleSheet, View } from 'react-native';

import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { fonts } from '@/packages/ui/palette';
import { Text } from '@/packages/ui/text-views';
import { themeImages } from '@/table/themes/art';
import type { TableTheme } from '@/table/themes/theme';

type BackCountProps = { count: number; theme: TableTheme; scale?: number };

/**
 * The number of cards that a player still holds. Hidden from screen readers, because the seat's
 * label says it.
 */
export function BackCount({ count, theme, scale = 1 }: BackCountProps) {
  // At scale 2 the back measures 22 by 30 and the text 24 on a line of 32. The gap, the corner
  // radius and the border width come from the style sheet and do not scale.
  return (
    <View aria-hidden style={styles.row}>
      <Image
        source={themeImages[theme.back]}
        style={[styles.back, { width: 11 * scale, height: 15 * scale, borderColor: theme.accent }]}
      />
      <Text
        maxFontSizeMultiplier={FIXED_TEXT_SCALE}
        style={[
          styles.count,
          { fontSize: 12 * scale, lineHeight: 16 * scale, color: theme.plate.text },
        ]}
      >
        {count}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  back: { borderRadius: 2, borderWidth: 0.8 },
  count: { fontFamily: fonts.bold },
});
