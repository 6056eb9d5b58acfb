/*
 * Draws a rounded button with a face beside a name and reports a press through `onPress`. It keeps
 * no state, and `edge` colours both its border and the ring around the face.
 */
import { StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { font, INK, rowOf } from '@/games/kit/ink';
import { SheetFace } from '@/games/kit/notebook';
import { Press } from '@/packages/ui/Press';
import { nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

type PlayerChipProps = {
  lang: Locale;
  name: string;
  face: number;
  /** A colour of `INK`. */
  edge: string;
  onPress: () => void;
  /**
   * Replaces the name as the label for screen readers. The face gets an empty label, so the button
   * is named by this text alone.
   */
  a11y?: string;
  testID?: string;
};

/** A button with a player's face and name. */
export function PlayerChip({
  lang,
  name,
  face,
  edge,
  onPress,
  a11y = name,
  testID,
}: PlayerChipProps) {
  return (
    <Press
      aria-label={a11y}
      onPress={onPress}
      role="button"
      style={({ pressed }) => [
        styles.chip,
        rowOf(lang),
        { borderColor: edge },
        pressed && styles.hit,
      ]}
      testID={testID}
    >
      <SheetFace face={face} label="" ring={edge} size={36} />
      <Text {...nameFit} style={[font.strong, styles.name]}>
        {name}
      </Text>
    </Press>
  );
}

/**
 * The radius is half the minimum height (24 of 48), which makes the ends round. `maxWidth` and the
 * name's `flexShrink` work together to keep a long name inside the parent.
 */
const styles = StyleSheet.create({
  chip: {
    maxWidth: '100%',
    minHeight: 48,
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 6,
    borderRadius: 24,
    borderWidth: 1.5,
    backgroundColor: INK.panel,
  },
  hit: { opacity: 0.75 },
  name: { flexShrink: 1, fontSize: 15, lineHeight: 24, marginHorizontal: 6 },
});
