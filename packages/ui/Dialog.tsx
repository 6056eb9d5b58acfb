import { type PropsWithChildren, type ReactNode, useState } from 'react';
import { KeyboardAvoidingView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { ui } from './kit';
import { Modal } from './Modal';
import { palette } from './palette';
import { ScrollArea } from './ScrollArea';

type DialogProps = PropsWithChildren<{
  /** The name of the dialog for screen readers, as a rule its heading. */
  name: string;
  visible: boolean;
  onClose: () => void;
  /** Slides the dialog in from below, instead of fading it in. */
  rises?: boolean;
  /** Lets the content scroll, for dialogs that may be higher than a small window, such as forms. */
  scrolls?: boolean;
  /**
   * Lies on the bottom edge of a narrow window, under a lighter veil, so that the page above it
   * stays in sight.
   */
  low?: boolean;
  /**
   * Stays in place below the scrolling content, unless the height is too small for both, as it can
   * be above a keyboard.
   */
  foot?: ReactNode;
}>;

/** Below this height, hardly any of the content would be left above the fixed foot. */
const SPACE_FOR_FOOT = 480;

/** From this width on, the buttons of the page would stick out beside a dialog that lies low. */
const TOO_WIDE_FOR_SHEET = 480;

/** A card over the dimmed window. The back key calls `onClose`. */
export function Dialog(props: DialogProps) {
  const { name, visible, onClose, rises = false, scrolls = false, low = false } = props;
  const { foot, children } = props;
  const { width } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const sheet = low && width < TOO_WIDE_FOR_SHEET;
  const [room, setRoom] = useState(Infinity);
  const tight = scrolls && room < SPACE_FOR_FOOT;
  // Most dialogs are never opened, yet in a browser each of them would cost time.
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
          style={[
            ui.overlay,
            styles.aboveKeyboard,
            sheet && [styles.lightVeil, { paddingTop: top + 20 }],
          ]}
        >
          <View
            style={[
              ui.dialog,
              scrolls && styles.frame,
              tight && styles.whole,
              sheet && styles.sheet,
            ]}
          >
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
      {/* Continues the sheet behind Android's own buttons. It stands outside the view above, so that
          an open keyboard covers it. */}
      {sheet && <View style={[styles.behindButtons, { height: bottom }]} />}
    </Modal>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1 },
  aboveKeyboard: { position: 'relative', flex: 1 },
  frame: { padding: 0, overflow: 'hidden' },
  whole: { maxHeight: '100%' },
  lightVeil: { justifyContent: 'flex-end', padding: 0, backgroundColor: 'rgba(12, 9, 32, 0.4)' },
  sheet: {
    maxWidth: '100%',
    maxHeight: '100%',
    gap: 0,
    borderBottomLeftRadius: 0,
    borderBottomRightRadius: 0,
  },
  behindButtons: { backgroundColor: palette.indigo },
  content: { gap: 16, padding: 22 },
  foot: { gap: 12, padding: 22, paddingTop: 14, borderTopWidth: 1, borderColor: palette.line },
  // A browser focuses the scrolling area before the controls in it. A focus ring around the whole
  // area would point at nothing in particular.
  quiet: { outlineWidth: 0 },
});
