import type { ReactNode } from 'react';
import { Modal, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Text } from '@/packages/ui/ink';
import { fonts } from '@/packages/ui/palette';
import { WindowFrame } from '@/packages/ui/WindowFrame';
import { readingStyle, rowStyle, TABLE } from '@/table/look';

type LobbySheetProps = {
  visible: boolean;
  rtl: boolean;
  title: string;
  closeLabel: string;
  /** Ends in "-sheet". */
  testID: string;
  onClose: () => void;
  children: ReactNode;
  /** Without a header: the content has its own. */
  bare?: boolean;
};

/** Rises from the foot of the window; a press beside it closes it. */
export function LobbySheet(props: LobbySheetProps) {
  const { visible, rtl, title, closeLabel, testID, onClose, children, bare = false } = props;
  const { bottom } = useSafeAreaInsets();
  return (
    <Modal animationType="fade" onRequestClose={onClose} transparent visible={visible}>
      <WindowFrame>
        <View style={styles.window}>
          <Pressable aria-label={closeLabel} onPress={onClose} style={styles.backdrop} />
          <View
            aria-label={title}
            style={[styles.sheet, { paddingBottom: 22 + bottom }]}
            testID={testID}
          >
            {!bare && (
              <View style={[styles.header, rowStyle(rtl)]}>
                <Text role="heading" style={[styles.title, readingStyle(rtl)]}>
                  {title}
                </Text>
                <Pressable
                  aria-label={closeLabel}
                  onPress={onClose}
                  role="button"
                  style={styles.close}
                  testID={testID.replace('-sheet', '-close')}
                >
                  <Text style={styles.cross}>✕</Text>
                </Pressable>
              </View>
            )}
            <ScrollView contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled">
              {children}
            </ScrollView>
          </View>
        </View>
      </WindowFrame>
    </Modal>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, alignItems: 'center', justifyContent: 'flex-end' },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: '#05071ACC' },
  sheet: {
    width: '100%',
    maxWidth: 480,
    maxHeight: '86%',
    paddingTop: 12,
    paddingHorizontal: 16,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    backgroundColor: TABLE.navy,
  },
  header: { alignItems: 'center', gap: 8, paddingBottom: 8 },
  title: { flex: 1, fontFamily: fonts.bold, fontSize: 19, lineHeight: 28, color: TABLE.cream },
  close: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  cross: { fontFamily: fonts.bold, fontSize: 17, color: TABLE.muted },
  content: { gap: 18 },
});
