/*
 * Shows an icon and one line of text in a small dark pill.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { PartIcon } from '@/gallery/glyphs';
import type { SetPart } from '@/gallery/set-parts';
import { labelStyle } from '@/gallery/text-styles';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

type PartChipProps = { part: SetPart; text: string; accent: string; lang: Locale };

/**
 * Only the icon takes the accent colour. The text keeps to one line and its growth with the
 * system's font size is limited, so the chip's height stays predictable for the row that holds it.
 */
export function PartChip({ part, text, accent, lang }: PartChipProps) {
  return (
    <View style={[styles.chip, lineStyle(lang)]}>
      <PartIcon color={accent} part={part} size={13} />
      <Text
        maxFontSizeMultiplier={FIXED_TEXT_SCALE}
        numberOfLines={1}
        style={[labelStyle(11), styles.text, textStyle(lang)]}
      >
        {text}
      </Text>
    </View>
  );
}

/**
 * `maxWidth` and `flexShrink` work together: a long text is shortened inside the pill instead of
 * pushing it beyond its row.
 */
const styles = StyleSheet.create({
  chip: {
    maxWidth: '100%',
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 9,
    paddingVertical: 3,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: '#FFFFFF55',
    borderRadius: 13,
    backgroundColor: '#0A0C28B3',
  },
  text: { flexShrink: 1 },
});
