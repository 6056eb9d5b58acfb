/*
 * Draws a pressable line of text, announced as a link when it leads out of the app and as a button
 * otherwise. What a press does is up to `onPress`; apart from `disabled`, the flags change only
 * the role and the look.
 */
import { Pressable, StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { Text } from '@/packages/ui/ink';
import { fonts, palette } from '@/packages/ui/palette';
import { textStyle } from '@/packages/ui/text';

type TextLinkProps = {
  children: string;
  lang: Locale;
  onPress: () => void;
  disabled?: boolean;
  /** It takes something away. */
  danger?: boolean;
  /** It leaves the app. */
  outside?: boolean;
};

/** For what should not draw the eye like a button does. */
export function TextLink(props: TextLinkProps) {
  const { children, lang, onPress, disabled = false, danger = false, outside = false } = props;
  return (
    <Pressable
      disabled={disabled}
      onPress={onPress}
      role={outside ? 'link' : 'button'}
      style={[styles.link, disabled && styles.dimmed]}
    >
      <Text
        style={[styles.text, outside && styles.small, danger && styles.danger, textStyle(lang)]}
      >
        {children}
      </Text>
    </Pressable>
  );
}

/**
 * Later styles win: `small` replaces the font size 14 of `text` with 12, and `danger` replaces its
 * colour. The minimum height of 44 keeps the area to press taller than the line of text.
 */
const styles = StyleSheet.create({
  link: { minHeight: 44, justifyContent: 'center' },
  dimmed: { opacity: 0.55 },
  text: { fontFamily: fonts.label, fontSize: 14, lineHeight: 22, color: palette.mint },
  small: { fontSize: 12, lineHeight: 19, textDecorationLine: 'underline' },
  danger: { color: palette.error },
});
