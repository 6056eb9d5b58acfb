import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

/** Things that belong together, one below the other in the middle of the screen. */
export function Middle({ children }: PropsWithChildren) {
  return <View style={styles.middle}>{children}</View>;
}

const styles = StyleSheet.create({ middle: { alignItems: 'center', gap: 12 } });
