/*
 * Stacks an arrow above a caption; the arrow is hidden from screen readers, so `label` has to tell
 * the direction in words.
 */
import { StyleSheet, View } from 'react-native';

import { font, INK } from '@/games/kit/ink';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

/** Shows in the middle of a table which way play passes. */
export function TurnArrow({ label }: { label: string }) {
  // The arrow is fixed and turns counterclockwise whatever the label says.
  return (
    <View style={styles.column}>
      <Text aria-hidden style={styles.arrow}>
        ↺
      </Text>
      <Text {...nameFit} maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={[font.text, styles.label]}>
        {label}
      </Text>
    </View>
  );
}

/**
 * The arrow's line is lower than its font size, which draws the caption closer.
 */
const styles = StyleSheet.create({
  column: { alignItems: 'center' },
  arrow: { fontSize: 30, lineHeight: 26, color: INK.mint, opacity: 0.8 },
  label: { fontSize: 12, lineHeight: 18, textAlign: 'center' },
});
