import { StyleSheet } from 'react-native';

import { LOCALES } from '@/contracts/locales';
import { fonts, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { Text } from '@/packages/ui/text-views';

import type { DeviceLanguage } from './use-device-language';

/** Shows the current language; each press switches to the next one. */
export function LanguageSwitch({ language }: { language: DeviceLanguage }) {
  const { lang, setLanguage } = language;
  const next = LOCALES[(LOCALES.indexOf(lang) + 1) % LOCALES.length];
  return (
    <Press
      role="button"
      aria-label={lang === 'ar' ? 'تغيير اللغة' : 'Change language'}
      onPress={() => void setLanguage(next)}
      // Quick taps go on to a later language. On phones, `Press` would take the button for a new one
      // when its label changes, and have the next tap ignored.
      onTouchStart={undefined}
      style={({ pressed }) => [styles.button, pressed && { opacity: 0.6 }]}
    >
      <Text style={styles.code}>{lang.toUpperCase()}</Text>
    </Press>
  );
}

const styles = StyleSheet.create({
  button: {
    minWidth: 44,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    borderWidth: 1,
    borderColor: palette.line,
    backgroundColor: `${palette.cream}0F`,
  },
  code: { fontFamily: fonts.label, fontSize: 14, color: palette.cream },
});
