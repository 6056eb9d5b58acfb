/*
 * Supplies the labelled input, the two kinds of button and the text link from which a form is
 * built. The parts hold no state: texts, handlers and the disabled flag come from the caller. They
 * share one style sheet, in which later entries of a style list override earlier ones.
 */
import { StyleSheet, type TextInputProps, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { Note, ui } from '@/packages/ui/kit';
import { fonts, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import type { ReturnKey } from '@/packages/ui/return-key';
import { nameStyle, textStyle } from '@/packages/ui/text';
import { Text, TextInput } from '@/packages/ui/text-views';

type FieldProps = TextInputProps &
  Pick<ReturnKey, 'ref'> & { label: string; lang: Locale; hint?: string };

/**
 * The remaining props, `ref` among them, are spread after the defaults and so replace them: a
 * `maxLength` of 128 wins over 320, and a `style` replaces the whole default list instead of
 * adding to it. An empty `hint` still renders a note; only an undefined one leaves it out.
 */
export function Field({ label, lang, hint, ...input }: FieldProps) {
  return (
    <View style={styles.field}>
      <Text style={[styles.label, textStyle(lang)]}>{label}</Text>
      <TextInput
        aria-label={label}
        autoCapitalize="none"
        maxLength={320}
        placeholder={label}
        placeholderTextColor={palette.faint}
        style={[ui.input, nameStyle(lang)]}
        {...input}
      />
      {hint !== undefined && <Note lang={lang}>{hint}</Note>}
    </View>
  );
}

type ButtonProps = { children: string; onPress: () => void; disabled: boolean };

/**
 * The test ID is fixed, so two of these on one screen could not be told apart by it.
 */
export function Fire({ children, onPress, disabled }: ButtonProps) {
  return (
    <Press
      role="button"
      disabled={disabled}
      onPress={onPress}
      style={[styles.button, styles.fire, disabled && styles.dimmed]}
      testID="account-submit"
    >
      <Text style={styles.fireText}>{children}</Text>
    </Press>
  );
}

/**
 * `danger` changes only the colours of the border and the text. Its styles must stand after the
 * bordered ones, because both set the same colour properties.
 */
export function Secondary({
  children,
  onPress,
  disabled,
  danger = false,
}: ButtonProps & { danger?: boolean }) {
  return (
    <Press
      role="button"
      disabled={disabled}
      onPress={onPress}
      style={[styles.button, styles.bordered, danger && styles.danger, disabled && styles.dimmed]}
    >
      <Text style={[styles.borderedText, danger && styles.dangerText]}>{children}</Text>
    </Press>
  );
}

type LinkProps = { children: string; lang: Locale; onPress: () => void };

/**
 * Takes no `disabled` flag, so it still responds while a form's buttons are disabled.
 */
export function Link({ children, lang, onPress }: LinkProps) {
  return (
    <Press role="button" onPress={onPress} style={[ui.frameless, styles.link]}>
      <Text style={[styles.linkText, textStyle(lang)]}>{children}</Text>
    </Press>
  );
}

/**
 * The heights are minimums, so that long labels can wrap: in `fire`, one line needs 24 + 2 × 8 =
 * 40 of the 48, and two lines stretch the button to 64.
 */
const styles = StyleSheet.create({
  field: { gap: 6 },
  label: { fontFamily: fonts.label, fontSize: 13, lineHeight: 20, color: palette.cream },
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 14,
  },
  dimmed: { opacity: 0.6 },
  fire: { minHeight: 48, backgroundColor: palette.coral },
  fireText: {
    fontFamily: fonts.bold,
    fontSize: 16,
    lineHeight: 24,
    color: palette.night,
    textAlign: 'center',
  },
  bordered: { minHeight: 44, borderWidth: 1, borderColor: palette.line },
  borderedText: {
    fontFamily: fonts.label,
    fontSize: 14,
    lineHeight: 22,
    color: palette.cream,
    textAlign: 'center',
  },
  danger: { borderColor: palette.coral },
  dangerText: { color: palette.error },
  link: { minHeight: 44, justifyContent: 'center' },
  linkText: { fontFamily: fonts.label, fontSize: 14, lineHeight: 22, color: palette.mint },
});
