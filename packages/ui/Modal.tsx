import { type PropsWithChildren, useLayoutEffect } from 'react';
// eslint-disable-next-line no-restricted-syntax
import { Modal as NativeModal, type ModalProps, StyleSheet, View } from 'react-native';

import { useReturnedFocus } from '@/platform/kept-focus';
import { pauseTouches, touchPause } from '@/platform/touch-pause';
import { holdWindowFocus } from '@/platform/window-focus';

function Content({ children }: PropsWithChildren) {
  useReturnedFocus();
  return (
    <View {...touchPause} style={styles.window}>
      {children}
    </View>
  );
}

/** The window of its own in which every dialog opens; `aria-label` is what a screen reader calls it. */
export function Modal({
  visible = true,
  children,
  ...modal
}: ModalProps & Required<Pick<ModalProps, 'aria-label'>>) {
  useLayoutEffect(() => {
    if (!visible) return;
    const releaseFocus = holdWindowFocus();
    // It opens under the finger, and what it lay over comes back there.
    pauseTouches();
    return () => {
      releaseFocus();
      pauseTouches();
    };
  }, [visible]);
  return (
    <NativeModal {...modal} visible={visible}>
      <Content>{children}</Content>
    </NativeModal>
  );
}

const styles = StyleSheet.create({ window: { flex: 1 } });
