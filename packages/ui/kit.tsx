import { LinearGradient } from 'expo-linear-gradient';
import type { PropsWithChildren } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import type { Locale } from '@/contracts/locales';

import { fonts, gradients, palette } from './palette';
import { textStyle } from './text';

type HeadingProps = PropsWithChildren<{ lang: Locale; small?: boolean; oneLine?: boolean }>;

export function Heading({ children, lang, small = false, oneLine = false }: HeadingProps) {
  return (
    <Text
      role="heading"
      adjustsFontSizeToFit={oneLine}
      minimumFontScale={oneLine ? 0.6 : undefined}
      numberOfLines={oneLine ? 1 : undefined}
      style={[ui.heading, small && styles.smallHeading, textStyle(lang)]}
    >
      {children}
    </Text>
  );
}

type ParagraphProps = PropsWithChildren<{ lang: Locale; accent?: boolean }>;

export function Paragraph({ children, lang, accent = false }: ParagraphProps) {
  return <Text style={[ui.body, accent && styles.accent, textStyle(lang)]}>{children}</Text>;
}

type ActionProps = {
  children: string;
  onPress: () => void;
  disabled?: boolean;
  secondary?: boolean;
};

export function Action({ children, onPress, disabled = false, secondary = false }: ActionProps) {
  return (
    <Pressable
      role="button"
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        ui.action,
        secondary && ui.secondary,
        (pressed || disabled) && styles.dimmed,
      ]}
    >
      <LinearGradient
        colors={secondary ? gradients.secondary : gradients.primary}
        style={StyleSheet.absoluteFill}
      />
      <View style={[ui.shine, secondary && styles.mintShine]} />
      <Text style={ui.actionText}>{children}</Text>
    </Pressable>
  );
}

export const ui = StyleSheet.create({
  heading: { fontFamily: fonts.bold, fontSize: 28, lineHeight: 40, color: palette.cream },
  body: { fontFamily: fonts.text, fontSize: 13, lineHeight: 23, color: palette.lavender },
  action: {
    minHeight: 54,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: '#FF9A8B',
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
  },
  secondary: { borderColor: palette.mint },
  actionText: {
    fontFamily: fonts.bold,
    fontSize: 18,
    lineHeight: 27,
    color: palette.cream,
    textAlign: 'center',
  },
  shine: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: 2,
    backgroundColor: 'rgba(255, 244, 224, 0.35)',
  },
  error: { fontFamily: fonts.text, fontSize: 13, lineHeight: 23, color: palette.error },
});

const styles = StyleSheet.create({
  smallHeading: { fontSize: 22, lineHeight: 32 },
  accent: { color: palette.mint },
  dimmed: { opacity: 0.55 },
  mintShine: { backgroundColor: 'rgba(61, 224, 176, 0.35)' },
});
