import { type ReactNode, type RefObject, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { lineStyle } from '@/packages/ui/text';

export type ItemProps = {
  /** Holds the first item of the shelf, with which its first row is scrolled into view. */
  item?: RefObject<View | null>;
};

/**
 * The width of the last shelf. All shelves of the store are equally wide, so the next one need not
 * be measured before it is drawn: for a moment, the page would be too short to stay where it is.
 */
let lastWidth = 0;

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
  const [width, setWidth] = useState(lastWidth);
  const count = columns(width);
  return (
    <View
      onLayout={({ nativeEvent }) => {
        lastWidth = nativeEvent.layout.width;
        setWidth(lastWidth);
      }}
      style={[styles.shelf, lineStyle(lang), { gap }]}
      testID={testID}
    >
      {/* Slightly narrower than exact, or rounding could push the last item into the next row. */}
      {width > 0 && children((width - gap * (count - 1)) / count - 0.01)}
    </View>
  );
}

const styles = StyleSheet.create({ shelf: { flexWrap: 'wrap' } });
