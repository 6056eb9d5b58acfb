import { memo, type PropsWithChildren, useLayoutEffect, useRef } from 'react';
// eslint-disable-next-line no-restricted-syntax
import { Modal as NativeModal, type ModalProps, View } from 'react-native';

import { useDialogFocus } from '@/platform/kept-focus';
import { pauseTouches, touchPause } from '@/platform/touch-pause';
import { holdWindowFocus } from '@/platform/window-focus';

type ContentProps = PropsWithChildren<{ visible: boolean }>;

/**
 * Keeps the last content of a closing dialog, as what it asked about may be gone before it has
 * faded out.
 */
const Content = memo(
  function Content({ children }: ContentProps) {
    const content = useRef<View>(null);
    useDialogFocus(content);
    return (
      <View {...touchPause} ref={content}>
        {children}
      </View>
    );
  },
  (_, { visible }) => !visible,
);

/** The window that every dialog opens in. `aria-label` is its name for screen readers. */
export function Modal({
  visible = true,
  children,
  ...modal
}: ModalProps & Required<Pick<ModalProps, 'aria-label'>>) {
  useLayoutEffect(() => {
    if (!visible) return;
    const releaseFocus = holdWindowFocus();
    // Opening or closing the dialog puts something new under the user's finger, which the second
    // half of a double tap must not press.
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
