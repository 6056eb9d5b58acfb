import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { lineStyle } from '@/packages/ui/text';

type ShelfProps = {
  lang: Locale;
  gap: number;
  columns: (width: number) => number;
  /** Draws everything on the shelf, each piece this wide. */
  children: (width: number) => ReactNode;
  testID?: string;
};

/** A grid of equally wide pieces; how many stand in a row follows from its own width. */
export function Shelf({ lang, gap, columns, children, testID }: ShelfProps) {
  const [width, setWidth] = useState(0);
  const count = columns(width);
  return (
    <View
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[styles.shelf, lineStyle(lang), { gap }]}
      testID={testID}
    >
      {/* A hair less, or rounding pushes the last one into the next row. */}
      {width > 0 && children((width - gap * (count - 1)) / count - 0.01)}
    </View>
  );
}

const styles = StyleSheet.create({ shelf: { flexWrap: 'wrap' } });
