/*
 * Puts a text on a pill of the given tint and picks a dark or light letter colour to suit it.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { labelStyle } from '@/gallery/text-styles';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { nameLineFit, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { TABLE } from '@/table/look';
import { contrast } from '@/table/themes/wide-print';

/** A label that tells how rare a set is; `tint` is the colour of that rarity. */
export function Ribbon({ text, tint, lang }: { text: string; tint: string; lang: Locale }) {
  // A contrast of 4.5 is the WCAG minimum for normal text. Navy is preferred, and cream is used on
  // tints too dark for it.
  const color = contrast(tint, TABLE.navy) >= 4.5 ? TABLE.navy : TABLE.cream;
  return (
    <View style={[styles.pill, { backgroundColor: tint }]}>
      <Text
        {...nameLineFit}
        maxFontSizeMultiplier={FIXED_TEXT_SCALE}
        style={[labelStyle(11.5), textStyle(lang), { color }]}
      >
        {text}
      </Text>
    </View>
  );
}

/**
 * The pill may shrink, so a long text gives way to what stands beside it in the row.
 */
const styles = StyleSheet.create({
  pill: { flexShrink: 1, paddingHorizontal: 11, paddingVertical: 3, borderRadius: 14 },
});
