import { StyleSheet, View } from 'react-native';

import { LiveRegion } from './LiveRegion';
import { Text } from './text-views';

/**
 * Text for screen readers only, such as whose turn it is, which others see on the board. Keep it on
 * the page during the game: without `arriving`, only changes of its text are spoken.
 */
export function VisuallyHidden({ arriving, children }: { arriving?: boolean; children: string }) {
  return (
    <View style={styles.place}>
      <LiveRegion arriving={arriving}>
        <Text style={styles.unseen}>{children}</Text>
      </LiveRegion>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', pointerEvents: 'none' },
  unseen: { fontSize: 1, lineHeight: 1, color: 'transparent' },
});
