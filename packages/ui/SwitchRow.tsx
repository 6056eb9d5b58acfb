import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';

import { ui } from './kit';
import { fonts, hues, palette } from './palette';
import { Press } from './Press';
import { isRtl, lineStyle, textStyle } from './text';
import { Text } from './text-views';

type SwitchRowProps = {
  lang: Locale;
  label: string;
  on: boolean;
  onChange: (on: boolean) => void;
  disabled?: boolean;
  /** An explanation below the label. */
  hint?: string;
  /** The colours of the track, on pages that have colours of their own. */
  colors?: { off: string; on: string };
  testID?: string;
};

/** A switch with its label. The whole row can be pressed. */
export function SwitchRow(props: SwitchRowProps) {
  const { lang, label, on, onChange, disabled = false, hint, colors, testID } = props;
  // The knob lies at the end of the track when on, which is the left end in Arabic.
  const atRight = on !== isRtl(lang);
  return (
    <Press
      role="switch"
      accessibilityHint={hint}
      aria-checked={on}
      aria-label={label}
      disabled={disabled}
      onPress={() => onChange(!on)}
      style={[ui.frameless, styles.row, lineStyle(lang), disabled && styles.disabled]}
      testID={testID}
    >
      <View style={styles.words}>
        <Text style={[styles.label, hint !== undefined && styles.title, textStyle(lang)]}>
          {label}
        </Text>
        {hint !== undefined && <Text style={[styles.hint, textStyle(lang)]}>{hint}</Text>}
      </View>
      <View
        style={[
          styles.track,
          on && styles.trackOn,
          colors && { backgroundColor: on ? colors.on : colors.off },
          atRight && styles.right,
        ]}
      >
        <View style={[styles.knob, (on || colors) && styles.lightKnob]} />
      </View>
    </Press>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 44, alignItems: 'center', gap: 12 },
  // Android cuts off what reaches out of a half transparent view: the dots below the last line.
  disabled: { marginBottom: -2, paddingBottom: 2, opacity: 0.5 },
  words: { flex: 1 },
  label: { fontFamily: fonts.label, fontSize: 15, lineHeight: 24, color: palette.cream },
  title: { fontFamily: fonts.bold },
  hint: { fontFamily: fonts.text, fontSize: 11, lineHeight: 17, color: hues.haze },
  track: {
    flexDirection: 'row',
    width: 50,
    height: 30,
    padding: 3,
    borderRadius: 15,
    borderWidth: 1,
    borderColor: palette.line,
    backgroundColor: palette.night,
  },
  trackOn: { backgroundColor: '#1F6E6A', borderColor: palette.mint },
  right: { justifyContent: 'flex-end' },
  knob: { width: 22, height: 22, borderRadius: 11, backgroundColor: palette.lavender },
  lightKnob: { backgroundColor: palette.cream },
});
