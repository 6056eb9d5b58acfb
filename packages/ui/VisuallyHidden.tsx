import { StyleSheet, View } from 'react-native';

import { LiveRegion } from './LiveRegion';
import { Text } from './text-views';

type VisuallyHiddenProps = { arriving?: boolean; urgent?: boolean; children: string };

/**
 * Text for screen readers only, such as whose turn it is, which others see on the board. Keep it on
 * the page during the game: without `arriving`, only changes of its text are spoken.
 */
export function VisuallyHidden({ arriving, urgent, children }: VisuallyHiddenProps) {
  return (
    <View style={styles.place}>
      <LiveRegion answer={false} arriving={arriving} urgent={urgent}>
        <Text style={styles.unseen}>{children}</Text>
      </LiveRegion>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', pointerEvents: 'none' },
  unseen: { fontSize: 1, lineHeight: 1, color: 'transparent' },
});
