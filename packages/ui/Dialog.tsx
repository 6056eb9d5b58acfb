import type { PropsWithChildren, ReactNode } from 'react';
import { KeyboardAvoidingView, Modal, StyleSheet, View } from 'react-native';

import { ui } from './kit';
import { palette } from './palette';
import { ScrollArea } from './ScrollArea';

type DialogProps = PropsWithChildren<{
  /** What a screen reader calls it, as a rule its heading. */
  name: string;
  visible: boolean;
  onClose: () => void;
  /** For what may be longer than the window, as a form is in small ones. */
  scrolls?: boolean;
  /** What stays below it while it scrolls. */
  foot?: ReactNode;
}>;

/** A card over the dimmed window; the back key closes it. */
export function Dialog({ name, visible, onClose, scrolls = false, foot, children }: DialogProps) {
  return (
    <Modal
      animationType="fade"
      aria-label={name}
      onRequestClose={onClose}
      transparent
      visible={visible}
    >
      <KeyboardAvoidingView behavior="padding" style={styles.window}>
        <View style={[ui.overlay, styles.aboveKeyboard]}>
          <View style={[ui.dialog, scrolls && styles.frame]}>
            {scrolls ? (
              <ScrollArea
                contentContainerStyle={styles.content}
                keyboardShouldPersistTaps="handled"
                style={styles.quiet}
              >
                {children}
              </ScrollArea>
            ) : (
              children
            )}
            {foot && <View style={scrolls && styles.foot}>{foot}</View>}
          </View>
        </View>
      </KeyboardAvoidingView>
    </Modal>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1 },
  aboveKeyboard: { position: 'relative', flex: 1 },
  frame: { padding: 0, overflow: 'hidden' },
  content: { gap: 16, padding: 22 },
  foot: { gap: 12, padding: 22, paddingTop: 14, borderTopWidth: 1, borderColor: palette.line },
  // A browser gives it the focus first; a ring around everything would point at nothing.
  quiet: { outlineWidth: 0 },
});
