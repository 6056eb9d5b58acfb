import { memo, type PropsWithChildren, useLayoutEffect } from 'react';
// eslint-disable-next-line no-restricted-syntax
import { Modal as NativeModal, type ModalProps, StyleSheet, View } from 'react-native';

import { useReturnedFocus } from '@/platform/kept-focus';
import { pauseTouches, touchPause } from '@/platform/touch-pause';
import { holdWindowFocus } from '@/platform/window-focus';

type ContentProps = PropsWithChildren<{ visible: boolean }>;

/** A closing dialog keeps what it said: whatever it asked about may be gone before it has faded. */
const Content = memo(
  function Content({ children }: ContentProps) {
    useReturnedFocus();
    return (
      <View {...touchPause} style={styles.window}>
        {children}
      </View>
    );
  },
  (_, { visible }) => !visible,
);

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
      <Content visible={visible}>{children}</Content>
    </NativeModal>
  );
}

const styles = StyleSheet.create({ window: { flex: 1 } });
