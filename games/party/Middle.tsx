import type { PropsWithChildren } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

/** Things that belong together, one below the other in the middle of the screen. */
export function Middle({ children }: PropsWithChildren) {
  return <View style={styles.middle}>{children}</View>;
}

/** What a title above and the buttons below leave of a window. */
const AROUND = 330;

/** The same where little else is shown: it fills the screen, so that the button lies at the thumb. */
export function Stage({ children, wide = false }: PropsWithChildren<{ wide?: boolean }>) {
  const { height } = useWindowDimensions();
  return (
    <View style={[styles.stage, !wide && styles.middle, { minHeight: height - AROUND }]}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  middle: { alignItems: 'center', gap: 12 },
  stage: { justifyContent: 'center', gap: 12 },
});
