/*
 * Draws a bordered button whose caption is also its accessible name. Nothing here keeps state: the
 * caller decides when the button is done or disabled, and the look of `done` lasts until the
 * caller takes it back.
 */
import { StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';

import { LiveRegion } from './LiveRegion';
import { fonts, hues, palette } from './palette';
import { Press } from './Press';
import { nameFit, textStyle } from './text';
import { Text } from './text-views';

type SmallActionProps = {
  label: string;
  onPress: () => void;
  disabled: boolean;
  /** The action has just succeeded. */
  done?: boolean;
  /** The button takes the whole width of its row. */
  full?: boolean;
  lang: Locale;
};

/**
 * Later styles win, so `done` replaces the border and background of `button`, while dimming
 * changes only the opacity: a button that is both done and disabled stays teal, at 0.55. From
 * `textStyle` only the writing direction is taken, so that nothing else in it can override the
 * centred label.
 */
export function SmallAction(props: SmallActionProps) {
  const { label, onPress, disabled, done = false, full = false, lang } = props;
  return (
    <Press
      aria-label={label}
      disabled={disabled}
      onPress={onPress}
      role="button"
      style={({ pressed }) => [
        styles.button,
        full ? styles.full : styles.shared,
        done && styles.done,
        (pressed || disabled) && styles.dimmed,
      ]}
    >
      <LiveRegion style={styles.line}>
        <Text
          {...nameFit}
          style={[styles.label, { writingDirection: textStyle(lang).writingDirection }]}
        >
          {label}
        </Text>
      </LiveRegion>
    </Press>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: palette.line,
    backgroundColor: palette.navy,
  },
  full: { width: '100%' },
  line: { maxWidth: '100%' },
  /** Buttons with longer labels get more of the row. */
  shared: { flexGrow: 1, flexShrink: 1 },
  done: { borderColor: palette.mint, backgroundColor: hues.teal },
  dimmed: { opacity: 0.55 },
  label: {
    fontFamily: fonts.label,
    fontSize: 13,
    lineHeight: 22,
    color: palette.cream,
    textAlign: 'center',
  },
});
