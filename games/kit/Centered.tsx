import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

/** Shows its children below each other, centred. */
export function Centered({ children }: PropsWithChildren) {
  return <View style={styles.middle}>{children}</View>;
}

/**
 * Fills a page that shows little else, so that the button below it is within reach of the thumb.
 */
export function CenteredPage({ children, wide = false }: PropsWithChildren<{ wide?: boolean }>) {
  return <View style={[styles.stage, !wide && styles.middle]}>{children}</View>;
}

const styles = StyleSheet.create({
  middle: { alignItems: 'center', gap: 12 },
  stage: { flexGrow: 1, justifyContent: 'center', gap: 12 },
});
