import type { PropsWithChildren } from 'react';
import { Modal, View } from 'react-native';

import { ui } from './kit';

type DialogProps = PropsWithChildren<{ visible: boolean; onClose: () => void }>;

/** A card over the dimmed window; the back key closes it. */
export function Dialog({ visible, onClose, children }: DialogProps) {
  return (
    <Modal animationType="fade" onRequestClose={onClose} transparent visible={visible}>
      <View style={ui.overlay}>
        <View aria-modal role="dialog" style={ui.dialog}>
          {children}
        </View>
      </View>
    </Modal>
  );
}
