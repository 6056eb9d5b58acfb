/*
 * Draws one bordered menu button whose tone picks the colours of its frame and its letters. It
 * keeps no state: the caller supplies the label, the handler and whether the button is disabled.
 */
import { StyleSheet } from 'react-native';

import { fonts } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { TABLE, withDirectionMark } from '@/table/look';

type EntryProps = {
  label: string;
  onPress: () => void;
  rtl: boolean;
  tone?: 'plain' | 'mint' | 'coral';
  disabled?: boolean;
};

/**
 * Mint colours only the frame and keeps the cream letters; coral changes both, with a softer coral
 * for the letters.
 */
const looks = {
  plain: { frame: '#FFFFFF2E', ink: TABLE.cream },
  mint: { frame: TABLE.mint, ink: TABLE.cream },
  coral: { frame: TABLE.coral, ink: TABLE.coralSoft },
};

/** A button in the menu of a table. */
export function MenuEntry({ label, onPress, rtl, tone = 'plain', disabled = false }: EntryProps) {
  const { frame, ink } = looks[tone];
  return (
    <Press
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      role="button"
      style={({ pressed }) => [
        styles.entry,
        { borderColor: frame },
        (pressed || disabled) && styles.dimmed,
      ]}
    >
      <Text style={[styles.label, textStyle(rtl), { color: ink }]}>
        {withDirectionMark(label, rtl)}
      </Text>
    </Press>
  );
}

/**
 * The height is a minimum, so a label that runs over several lines makes the button grow.
 */
const styles = StyleSheet.create({
  entry: {
    minHeight: 52,
    justifyContent: 'center',
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderWidth: 1,
    borderRadius: 14,
    backgroundColor: '#FFFFFF0A',
  },
  dimmed: { opacity: 0.55 },
  label: { fontFamily: fonts.label, fontSize: 15, lineHeight: 24 },
});
