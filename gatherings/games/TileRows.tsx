/*
 * Splits its children into rows and fills up a short last row, so that its tiles keep the width of
 * those above.
 */
import { Children, type ReactNode } from 'react';
import { View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { lineStyle } from '@/packages/ui/text';

/** Lays out tiles of one size in rows of `columns`. */
export function TileRows(props: { lang: Locale; columns: number; children: ReactNode }) {
  const { lang, columns, children } = props;
  const tiles = Children.toArray(children);
  // Five tiles in three columns give two rows, tiles 0 to 2 and 3 to 4; the last then gets an
  // empty view with a flex of 1.
  const rows = Array.from({ length: Math.ceil(tiles.length / columns) }, (_, row) =>
    tiles.slice(row * columns, (row + 1) * columns),
  );
  return (
    <View style={{ gap: 8 }}>
      {rows.map((row, place) => (
        <View key={place} style={[{ gap: 8 }, lineStyle(lang)]}>
          {row}
          {row.length < columns && <View style={{ flex: columns - row.length }} />}
        </View>
      ))}
    </View>
  );
}
