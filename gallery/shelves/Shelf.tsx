import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { lineStyle } from '@/packages/ui/text';

type ShelfProps = {
  lang: Locale;
  gap: number;
  columns: (width: number) => number;
  /** Draws all items of the shelf, each with the given width. */
  children: (width: number) => ReactNode;
  testID?: string;
};

/** A grid of equally wide items; `columns` returns how many fit into a row of the shelf's width. */
export function Shelf({ lang, gap, columns, children, testID }: ShelfProps) {
  const [width, setWidth] = useState(0);
  const count = columns(width);
  return (
    <View
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[styles.shelf, lineStyle(lang), { gap }]}
      testID={testID}
    >
      {/* Slightly narrower than exact, or rounding could push the last item into the next row. */}
      {width > 0 && children((width - gap * (count - 1)) / count - 0.01)}
    </View>
  );
}

const styles = StyleSheet.create({ shelf: { flexWrap: 'wrap' } });
