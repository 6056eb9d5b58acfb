/*
 * Frames a menu page in a bottom sheet, with a header row above whatever children the caller
 * passes. The caller owns the `visible` flag and the handlers; the sheet only reports presses. The
 * title serves twice, as the name of the sheet and as its heading.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomSheet } from '@/packages/ui/BottomSheet';
import { fonts } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { TABLE, withDirectionMark } from '@/table/look';

type MenuSheetProps = PropsWithChildren<{
  visible: boolean;
  title: string;
  rtl: boolean;
  dismissLabel: string;
  onDismiss: () => void;
  /**
   * Without it no back sign is drawn, and the title takes up that space.
   */
  back?: { label: string; onPress: () => void };
}>;

export function MenuSheet({
  visible,
  title,
  rtl,
  dismissLabel,
  onDismiss,
  back,
  children,
}: MenuSheetProps) {
  return (
    <BottomSheet
      closeLabel={dismissLabel}
      name={title}
      onClose={onDismiss}
      style={styles.sheet}
      visible={visible}
    >
      <View style={[styles.header, lineStyle(rtl)]}>
        {back && <Sign {...back} sign={rtl ? '›' : '‹'} />}
        <Text role="heading" style={[styles.title, textStyle(rtl)]}>
          {withDirectionMark(title, rtl)}
        </Text>
        <Sign label={dismissLabel} onPress={onDismiss} sign="✕" />
      </View>
      {children}
    </BottomSheet>
  );
}

type SignProps = { sign: string; label: string; onPress: () => void };

/**
 * The sign is a bare glyph, so the button takes its accessible name from `label`. The glyph does
 * not scale with the user's font size, because the button has a fixed size of 44 by 44.
 */
function Sign({ sign, label, onPress }: SignProps) {
  return (
    <Press
      aria-label={label}
      onPress={onPress}
      role="button"
      style={({ pressed }) => [styles.sign, pressed && styles.pressed]}
    >
      <Text allowFontScaling={false} style={styles.signText}>
        {sign}
      </Text>
    </Press>
  );
}

/**
 * The title's `flex: 1` takes the width that the signs leave, which pushes the closing sign to the
 * far end of the row.
 */
const styles = StyleSheet.create({
  sheet: { backgroundColor: '#12163C', boxShadow: '0 -6px 30px #00000088' },
  header: { alignItems: 'center', gap: 8 },
  title: { flex: 1, fontFamily: fonts.bold, fontSize: 20, lineHeight: 32, color: TABLE.cream },
  sign: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    backgroundColor: '#FFFFFF12',
  },
  pressed: { backgroundColor: '#FFFFFF26' },
  signText: { fontFamily: fonts.label, fontSize: 18, lineHeight: 26, color: TABLE.cream },
});
