import type { PropsWithChildren } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Modal } from './Modal';
import { Press } from './Press';
import { WindowFrame } from './WindowFrame';

type BottomSheetProps = PropsWithChildren<{
  /** What a screen reader calls it, as a rule its heading. */
  name: string;
  visible: boolean;
  /** What the dimmed window above it is called, which closes it. */
  closeLabel: string;
  onClose: () => void;
  /** It comes up from below in place of fading in. */
  rises?: boolean;
  /** Its colour, and the room between its parts. */
  style?: StyleProp<ViewStyle>;
  testID?: string;
}>;

/** Lies at the foot of the dimmed window; the back key closes it too. */
export function BottomSheet(props: BottomSheetProps) {
  const { name, visible, closeLabel, onClose, rises = false, style, testID, children } = props;
  const { top, bottom } = useSafeAreaInsets();
  return (
    <Modal
      animationType={rises ? 'slide' : 'fade'}
      aria-label={name}
      onRequestClose={onClose}
      transparent
      visible={visible}
    >
      <WindowFrame>
        <View style={[styles.window, { paddingTop: top + 24 }]}>
          <View style={[styles.sheet, { paddingBottom: 20 + bottom }, style]} testID={testID}>
            {children}
          </View>
          {/* Behind the sheet, and after it for those who go through the window by keyboard. */}
          <Press aria-label={closeLabel} onPress={onClose} role="button" style={styles.backdrop} />
        </View>
      </WindowFrame>
    </Modal>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, alignItems: 'center', justifyContent: 'flex-end' },
  backdrop: { ...StyleSheet.absoluteFill, zIndex: -1, backgroundColor: '#05071ACC' },
  sheet: {
    width: '100%',
    maxWidth: 480,
    maxHeight: '86%',
    gap: 12,
    paddingTop: 16,
    paddingHorizontal: 16,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
  },
});
