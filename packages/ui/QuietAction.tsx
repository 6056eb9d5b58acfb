import { Image, StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';

import { ButtonText } from './ButtonText';
import { fonts, hues, palette } from './palette';
import { icons, type IconName } from './pictures';
import { Press } from './Press';
import { isRtl, lineStyle, textStyle } from './text';
import { Text } from './text-views';

type QuietActionProps = {
  children: string;
  onPress: () => void;
  lang: Locale;
  disabled?: boolean;
  icon?: IconName;
  /** Marks a button for deleting or ending something. */
  deletes?: boolean;
  /** Whether the button is chosen, if it is one of several choices; missing for a plain button. */
  chosen?: boolean;
  /** Makes the button as tall as the one beside it, whose label may be longer. */
  fills?: boolean;
  testID?: string;
};

/** A button for actions that are less important than those with an `Action`. */
export function QuietAction(props: QuietActionProps) {
  const { children, lang, disabled, icon, deletes, chosen, fills, ...button } = props;
  return (
    <Press
      {...button}
      aria-checked={chosen}
      disabled={disabled}
      role={chosen === undefined ? 'button' : 'radio'}
      style={({ pressed }) => [
        styles.button,
        lineStyle(lang),
        deletes ? styles.deletes : styles.framed,
        (fills || chosen !== undefined) && styles.filling,
        chosen && styles.chosen,
        (pressed || disabled) && styles.dimmed,
      ]}
    >
      {icon !== undefined && <Image source={icons[icon]} style={styles.icon} />}
      <ButtonText
        // Choices stand side by side, so that they have less space.
        letters={chosen === undefined ? undefined : 10}
        style={[
          styles.label,
          { writingDirection: textStyle(lang).writingDirection },
          deletes && { color: palette.error },
        ]}
      >
        {children}
      </ButtonText>
    </Press>
  );
}

type BackActionProps = Pick<
  QuietActionProps,
  'children' | 'onPress' | 'lang' | 'disabled' | 'testID'
> & {
  /**
   * Shows only the arrow, beside a title for example; the words are then read by screen readers
   * only.
   */
  arrowOnly?: boolean;
};

/** The button that leads back: small, and at the top of a page, where reading starts. */
export function BackAction(props: BackActionProps) {
  const { children, lang, disabled, arrowOnly = false, ...button } = props;
  return (
    <Press
      {...button}
      aria-label={children}
      disabled={disabled}
      role="button"
      style={({ pressed }) => [
        styles.back,
        lineStyle(lang),
        arrowOnly ? styles.arrowOnly : isRtl(lang) && styles.atRight,
        (pressed || disabled) && styles.dimmed,
      ]}
    >
      <View aria-hidden>
        <Text style={styles.arrow}>{isRtl(lang) ? '›' : '‹'}</Text>
      </View>
      {!arrowOnly && <Text style={[styles.label, textStyle(lang)]}>{children}</Text>}
    </Press>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 48,
    gap: 8,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: 14,
    borderWidth: 1,
  },
  framed: { borderColor: palette.line, backgroundColor: palette.navy },
  deletes: { borderColor: 'transparent' },
  filling: { flexGrow: 1 },
  chosen: { borderColor: palette.mint, backgroundColor: hues.teal },
  icon: { width: 22, height: 22 },
  dimmed: { opacity: 0.55 },
  label: {
    flexShrink: 1,
    fontFamily: fonts.label,
    fontSize: 14,
    lineHeight: 24,
    color: palette.cream,
    textAlign: 'center',
  },
  back: {
    alignSelf: 'flex-start',
    minHeight: 44,
    maxWidth: '100%',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: palette.line,
    backgroundColor: palette.navy,
  },
  atRight: { alignSelf: 'flex-end' },
  arrowOnly: { width: 44, alignSelf: 'center', justifyContent: 'center', paddingHorizontal: 0 },
  arrow: { fontFamily: fonts.bold, fontSize: 20, lineHeight: 26, color: palette.mint },
});
