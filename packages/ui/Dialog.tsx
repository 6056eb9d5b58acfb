import { type PropsWithChildren, type ReactNode, useState } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';

import { ui } from './kit';
import { Modal } from './Modal';
import { palette } from './palette';
import { ScrollArea } from './ScrollArea';

type DialogProps = PropsWithChildren<{
  /** What a screen reader calls it, as a rule its heading. */
  name: string;
  visible: boolean;
  onClose: () => void;
  /** It comes up from below in place of fading in. */
  rises?: boolean;
  /** For what may be longer than the window, as a form is in small ones. */
  scrolls?: boolean;
  /** What stays below it while it scrolls, unless a keyboard leaves no room for both. */
  foot?: ReactNode;
}>;

/** Less than this, and what is typed would hardly show above the foot. */
const SPACE_FOR_FOOT = 480;

/** A card over the dimmed window; the back key closes it. */
export function Dialog(props: DialogProps) {
  const { name, visible, onClose, rises = false, scrolls = false, foot, children } = props;
  const [room, setRoom] = useState(Infinity);
  const tight = scrolls && room < SPACE_FOR_FOOT;
  // Most are never opened, yet in a browser each costs something.
  const [opened, setOpened] = useState(visible);
  if (visible && !opened) setOpened(true);
  if (!opened) return null;

  return (
    <Modal
      animationType={rises ? 'slide' : 'fade'}
      aria-label={name}
      onRequestClose={onClose}
      transparent
      visible={visible}
    >
      <KeyboardAvoidingView behavior="padding" style={styles.window}>
        <View
          onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.height)}
          style={[ui.overlay, styles.aboveKeyboard]}
        >
          <View style={[ui.dialog, scrolls && styles.frame, tight && styles.whole]}>
            {scrolls ? (
              <ScrollArea
                contentContainerStyle={styles.content}
                keyboardShouldPersistTaps="handled"
                style={styles.quiet}
              >
                {children}
                {tight && foot}
              </ScrollArea>
            ) : (
              children
            )}
            {foot && !tight && <View style={scrolls && styles.foot}>{foot}</View>}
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
  whole: { maxHeight: '100%' },
  content: { gap: 16, padding: 22 },
  foot: { gap: 12, padding: 22, paddingTop: 14, borderTopWidth: 1, borderColor: palette.line },
  // A browser gives it the focus first; a ring around everything would point at nothing.
  quiet: { outlineWidth: 0 },
});
