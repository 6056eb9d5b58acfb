import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

/** Things that belong together, one below the other in the middle of the screen. */
export function Centered({ children }: PropsWithChildren) {
  return <View style={styles.middle}>{children}</View>;
}

/** The same where little else is shown: it fills the page, so that the button lies at the thumb. */
export function CenteredPage({ children, wide = false }: PropsWithChildren<{ wide?: boolean }>) {
  return <View style={[styles.stage, !wide && styles.middle]}>{children}</View>;
}

const styles = StyleSheet.create({
  middle: { alignItems: 'center', gap: 12 },
  stage: { flexGrow: 1, justifyContent: 'center', gap: 12 },
});
