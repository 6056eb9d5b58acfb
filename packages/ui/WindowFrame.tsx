import { type PropsWithChildren, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, useWindowDimensions, View } from 'react-native';

import { modalFrame, type Size } from './layout';

/**
 * The first child of a modal that fills the window. Gives its children the size that is really
 * available.
 */
export function WindowFrame({ children }: PropsWithChildren) {
  const window = useWindowDimensions();
  const [measured, setMeasured] = useState<Size | null>(null);

  const measure = ({ nativeEvent }: LayoutChangeEvent) => {
    const { width, height } = nativeEvent.layout;
    setMeasured((last) =>
      last?.width === width && last.height === height ? last : { width, height },
    );
  };

  return (
    <View onLayout={measure} style={styles.fill}>
      <View style={[styles.corner, modalFrame(window, measured)]}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  corner: { position: 'absolute', top: 0, left: 0 },
});
