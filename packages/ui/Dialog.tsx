import { type PropsWithChildren, type ReactNode, useState } from 'react';
import { KeyboardAvoidingView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { ui } from './kit';
import { contentFrameWidth } from './layout';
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
   * Lies on the bottom edge, as wide as the page, under a lighter veil, so that the page above it
   * stays in sight. Not for text fields: a phone's keyboard needs this place.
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

/** A card over the dimmed window. The back key calls `onClose`. */
export function Dialog(props: DialogProps) {
  const { name, visible, onClose, rises = false, scrolls = false, low = false } = props;
  const { foot, children } = props;
  const { width } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const { top, bottom } = insets;
  const [room, setRoom] = useState(Infinity);
  const tight = scrolls && room < SPACE_FOR_FOOT;
  const pageWidth = contentFrameWidth(width, 'reading', insets);
  const space = low
    ? { padding: 0, paddingTop: top + 20 }
    : // A long form may take the whole height. If there is little of it, a keyboard is open as a rule,
      // and covers Android's own buttons.
      scrolls && { paddingTop: top, paddingBottom: tight ? 0 : bottom };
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
          style={[ui.overlay, styles.aboveKeyboard, low && styles.lightVeil, space]}
        >
          <View
            style={[
              ui.dialog,
              scrolls && styles.frame,
              low && [styles.sheet, { maxWidth: pageWidth, paddingBottom: bottom }],
            ]}
          >
            {scrolls ? (
              <ScrollArea contentContainerStyle={styles.content}>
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
  frame: { maxHeight: '100%', gap: 0, padding: 0, overflow: 'hidden' },
  lightVeil: { justifyContent: 'flex-end', backgroundColor: 'rgba(12, 9, 32, 0.4)' },
  sheet: { borderBottomLeftRadius: 0, borderBottomRightRadius: 0 },
  content: { gap: 16, padding: 22 },
  foot: { gap: 12, padding: 22, paddingTop: 14, borderTopWidth: 1, borderColor: palette.line },
});
