import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';

import { fonts, hues, palette } from './palette';
import { Press } from './Press';
import { lineStyle, nameFit, textStyle, wordScale } from './text';
import { Text } from './text-views';

export type ChoicesProps<Value> = {
  lang: Locale;
  /** Tells screen readers what is chosen here. */
  label: string;
  options: readonly Value[];
  /** Returns the text on the chip of an option. */
  name: (option: Value) => string;
  value: Value;
  onChange: (value: Value) => void;
  disabled?: boolean;
  /** Whether this option can be chosen now; if missing, all can. */
  canChoose?: (option: Value) => boolean;
  /**
   * Keeps all chips on one line, equally wide. Long names become smaller there, and only in a very
   * narrow window does a chip go to the next line.
   */
  oneLine?: boolean;
};

/** A few options as chips, of which one is chosen. */
export function Choices<const Value>(props: ChoicesProps<Value>) {
  const { lang, label, options, name, value, onChange, disabled, canChoose, oneLine } = props;
  // On one line, all names have letters of the same size. With three chips, nine letters fit on each.
  const largest = oneLine ? wordScale(options.map(name).join(' '), 27 / options.length) : undefined;
  return (
    <View aria-label={label} role="radiogroup" style={[styles.chips, lineStyle(lang)]}>
      {options.map((option) => {
        const chosen = option === value;
        const locked = disabled || canChoose?.(option) === false;
        return (
          <Press
            aria-checked={chosen}
            disabled={locked}
            key={name(option)}
            onPress={() => onChange(option)}
            role="radio"
            style={({ pressed }) => [
              styles.chip,
              oneLine && styles.equal,
              chosen && styles.chosen,
              (pressed || locked) && styles.dimmed,
            ]}
          >
            <Text
              {...(oneLine && nameFit)}
              maxFontSizeMultiplier={largest}
              style={[
                styles.name,
                { writingDirection: textStyle(lang).writingDirection },
                chosen && styles.chosenName,
              ]}
            >
              {name(option)}
            </Text>
          </Press>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  chips: { flexWrap: 'wrap', gap: 8 },
  chip: {
    minHeight: 44,
    maxWidth: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 22,
    borderWidth: 1.5,
    borderColor: palette.line,
    backgroundColor: palette.navy,
  },
  equal: { flexGrow: 1, flexShrink: 1, flexBasis: 54, paddingHorizontal: 6 },
  chosen: { borderColor: palette.mint, backgroundColor: hues.teal },
  dimmed: { opacity: 0.55 },
  name: {
    fontFamily: fonts.bold,
    fontSize: 14,
    lineHeight: 21,
    color: palette.cream,
    textAlign: 'center',
  },
  chosenName: { color: palette.mint },
});
