/*
 * Draws the Google button as a `Press` that holds the mark and a label. While `busy`, the label
 * gives way to the waiting text in `lang`.
 */
import { StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { fonts } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { googleSignInCopy } from './copy';
import { GoogleMark } from './GoogleMark';

type GoogleButtonProps = {
  children: string;
  lang: Locale;
  busy: boolean;
  /**
   * Falls back to `busy` when left out. A caller that passes its own condition has to include
   * `busy` in it, or the button stays pressable during the task.
   */
  disabled?: boolean;
  onPress: () => void;
  testID?: string;
};

/** Keeps the colours that Google prescribes for its sign-in button, whatever the app's theme is. */
export function GoogleButton({
  children,
  lang,
  busy,
  disabled = busy,
  onPress,
  testID,
}: GoogleButtonProps) {
  return (
    <Press
      role="button"
      aria-busy={busy}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        lineStyle(lang),
        (pressed || disabled) && styles.dimmed,
      ]}
      testID={testID}
    >
      <GoogleMark />
      <Text style={styles.label}>{busy ? googleSignInCopy[lang].busy : children}</Text>
    </Press>
  );
}

/**
 * The height is a minimum, so a long translation can wrap: two label lines take 48, and with 16 of
 * padding and 2 of border the button grows to 66.
 */
const styles = StyleSheet.create({
  button: {
    minHeight: 54,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: '#747775',
    backgroundColor: '#FFFFFF',
  },
  dimmed: { opacity: 0.7 },
  label: {
    flexShrink: 1,
    fontFamily: fonts.label,
    fontSize: 16,
    lineHeight: 24,
    color: '#1F1F1F',
    textAlign: 'center',
  },
});
