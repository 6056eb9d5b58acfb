import { useLayoutEffect } from 'react';
// eslint-disable-next-line no-restricted-syntax
import { Modal as NativeModal, type ModalProps } from 'react-native';

import { holdWindowFocus } from '@/platform/window-focus';

/** The window of its own in which every dialog opens; `aria-label` is what a screen reader calls it. */
export function Modal({
  visible = true,
  ...modal
}: ModalProps & Required<Pick<ModalProps, 'aria-label'>>) {
  useLayoutEffect(() => (visible ? holdWindowFocus() : undefined), [visible]);
  return <NativeModal {...modal} visible={visible} />;
}
