import type { PropsWithChildren } from 'react';
import { Modal, Pressable, StyleSheet, View } from 'react-native';

import { Text } from '@/packages/ui/ink';
import { fonts } from '@/packages/ui/palette';
import { WindowFrame } from '@/packages/ui/WindowFrame';

import { marked, readingStyle, rowStyle, TABLE } from '../look';

type MenuSheetProps = PropsWithChildren<{
  visible: boolean;
  title: string;
  rtl: boolean;
  dismissLabel: string;
  onDismiss: () => void;
  back?: { label: string; onPress: () => void };
}>;

/** A sheet that comes up over the table; a touch beside it, or the back key, closes it. */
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
    <Modal
      animationType="fade"
      aria-label={title}
      onRequestClose={onDismiss}
      transparent
      visible={visible}
    >
      <WindowFrame>
        <View style={styles.window}>
          <Pressable
            aria-label={dismissLabel}
            onPress={onDismiss}
            role="button"
            style={styles.backdrop}
          />
          <View style={styles.sheet}>
            <View style={[styles.header, rowStyle(rtl)]}>
              {back && <Sign {...back} sign={rtl ? '›' : '‹'} />}
              <Text role="heading" style={[styles.title, readingStyle(rtl)]}>
                {marked(title, rtl)}
              </Text>
              <Sign label={dismissLabel} onPress={onDismiss} sign="✕" />
            </View>
            {children}
          </View>
        </View>
      </WindowFrame>
    </Modal>
  );
}

type SignProps = { sign: string; label: string; onPress: () => void };

function Sign({ sign, label, onPress }: SignProps) {
  return (
    <Pressable
      aria-label={label}
      onPress={onPress}
      role="button"
      style={({ pressed }) => [styles.sign, pressed && styles.pressed]}
    >
      <Text allowFontScaling={false} style={styles.signText}>
        {sign}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, alignItems: 'center', justifyContent: 'flex-end' },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: '#05071ACC' },
  sheet: {
    width: '100%',
    maxWidth: 480,
    maxHeight: '86%',
    gap: 12,
    padding: 16,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    backgroundColor: '#12163C',
    boxShadow: '0 -6px 30px #00000088',
  },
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
