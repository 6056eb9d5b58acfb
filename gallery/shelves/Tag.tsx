/*
 * Draws a small pill whose tone selects its colours from a fixed table; the label comes from the
 * caller, so the two must be chosen to match.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { labelStyle as letters } from '@/gallery/text-styles';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { hues } from '@/packages/ui/palette';
import { textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

/**
 * A new tone needs an entry in `tones`, or the Record type fails to compile.
 */
type Tone = 'soon' | 'current' | 'owned';

/**
 * `Tag` appends `88` to `color` for a border about half opaque, so each must be a six-digit hex
 * colour.
 */
const tones: Record<Tone, { color: string; backgroundColor: string }> = {
  soon: { color: '#C5CAEB', backgroundColor: '#171B40' },
  current: { color: hues.saffron, backgroundColor: '#3A2A0C' },
  owned: { color: hues.jade, backgroundColor: '#0F2F28' },
};

/**
 * A small label on an item of the store: whether it is coming soon, in use or owned by the player.
 */
export function Tag({ label, tone, lang }: { label: string; tone: Tone; lang: Locale }) {
  const { color, backgroundColor } = tones[tone];
  return (
    <View
      style={[
        styles.pill,
        { backgroundColor, borderColor: `${color}88` },
        tone === 'soon' && styles.dashed,
      ]}
    >
      <Text
        maxFontSizeMultiplier={FIXED_TEXT_SCALE}
        numberOfLines={1}
        style={[letters(10.5), textStyle(lang), { color }]}
      >
        {label}
      </Text>
    </View>
  );
}

/**
 * `maxWidth` keeps a long label inside its tile, where the text is cut to one line.
 */
const styles = StyleSheet.create({
  pill: {
    maxWidth: '100%',
    paddingHorizontal: 6,
    paddingVertical: 1,
    borderWidth: 1,
    borderRadius: 10,
  },
  dashed: { borderStyle: 'dashed' },
});
