import type { PropsWithChildren } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Modal } from './Modal';
import { Press } from './Press';
import { WindowFrame } from './WindowFrame';

type BottomSheetProps = PropsWithChildren<{
  /** The name of the sheet for screen readers, as a rule its heading. */
  name: string;
  visible: boolean;
  /** The label of the dimmed area above the sheet, which closes it. */
  closeLabel: string;
  onClose: () => void;
  /** Slides the sheet in from below, instead of fading it in. */
  rises?: boolean;
  /** The look of the sheet, which has no background colour of its own. */
  style?: StyleProp<ViewStyle>;
  testID?: string;
}>;

/** A sheet at the bottom of the dimmed window. The back key and a tap outside it call `onClose`. */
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
          {/* Drawn behind the sheet, but placed after it, so that the Tab key reaches the sheet
              first. */}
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
