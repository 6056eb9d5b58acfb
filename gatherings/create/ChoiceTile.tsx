import { StyleSheet } from 'react-native';

import { ArtIcon } from '@/packages/ui/kit';
import { fonts, hues, palette } from '@/packages/ui/palette';
import type { IconName } from '@/packages/ui/pictures';
import { Press } from '@/packages/ui/Press';
import { labelFit, wordScale } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useWideWindow } from '@/packages/ui/use-wide-window';

type ChoiceTileProps = {
  icon: IconName;
  label: string;
  /** The labels of all tiles, if their letters should be equally large. */
  row?: readonly string[];
  selected: boolean;
  disabled: boolean;
  onPress: () => void;
};

/** A radio button with a picture. Three of them fill a row on a phone, and six in a wide window. */
export function ChoiceTile(props: ChoiceTileProps) {
  const { icon, label, row = [label], selected, disabled, onPress } = props;
  const wide = useWideWindow();
  return (
    <Press
      aria-checked={selected}
      aria-label={label}
      disabled={disabled}
      onPress={onPress}
      role="radio"
      style={({ pressed }) => [
        styles.tile,
        wide && styles.sixth,
        selected && styles.selected,
        (pressed || disabled) && styles.dimmed,
      ]}
    >
      <ArtIcon name={icon} size={48} />
      <Text
        {...labelFit(label)}
        maxFontSizeMultiplier={wordScale(row.join(' '), 10)}
        style={styles.label}
      >
        {label}
      </Text>
    </Press>
  );
}

const styles = StyleSheet.create({
  tile: {
    flexBasis: '30%',
    flexGrow: 1,
    minHeight: 96,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 2,
    paddingVertical: 8,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: palette.line,
    backgroundColor: palette.navy,
  },
  sixth: { flexBasis: '14%', minHeight: 90 },
  selected: { borderColor: palette.mint, backgroundColor: hues.teal },
  dimmed: { opacity: 0.55 },
  label: {
    fontFamily: fonts.label,
    // Small enough for the longest German occasion on a third of a small phone's width.
    fontSize: 12,
    lineHeight: 18,
    color: palette.cream,
    textAlign: 'center',
  },
});
