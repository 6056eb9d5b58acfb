import { StyleSheet, View } from 'react-native';

import { font, INK } from '@/games/kit/ink';
import { Press } from '@/packages/ui/Press';
import { Text } from '@/packages/ui/text-views';

export type GridItem = {
  key: string;
  label: string;
  sub?: string;
  /** What a screen reader says in place of the label. */
  a11y?: string;
  on?: boolean;
  onPress: () => void;
  /** A colour of `INK`, for the tile's border and, while the tile is chosen, its background. */
  tone?: string;
  ink?: string;
};

/** Choices of equal width, from left to right in every language, as numbers are read. */
export function Grid({ columns, items }: { columns: number; items: GridItem[] }) {
  const rows = Array.from({ length: Math.ceil(items.length / columns) }, (_, row) =>
    items.slice(row * columns, (row + 1) * columns),
  );
  return (
    <View style={styles.grid}>
      {rows.map((row) => (
        <View key={row[0].key} style={styles.row}>
          {row.map(({ key, ...item }) => (
            <Tile key={key} {...item} testID={`choice-${key}`} />
          ))}
          {Array.from({ length: columns - row.length }, (_, cell) => (
            <View key={cell} style={styles.cell} />
          ))}
        </View>
      ))}
    </View>
  );
}

function Tile({
  label,
  sub,
  a11y = label,
  on = false,
  onPress,
  tone = INK.mint,
  ink = INK.cream,
  testID,
}: Omit<GridItem, 'key'> & { testID: string }) {
  const size = label.length > 3 ? 16 : 24;
  return (
    <Press
      aria-label={a11y}
      aria-selected={on}
      onPress={onPress}
      role="button"
      style={({ pressed }) => [
        styles.cell,
        styles.tile,
        on
          ? { backgroundColor: tone, borderColor: tone, boxShadow: `0 0 16px ${tone}66` }
          : { borderColor: `${tone}55` },
        pressed && styles.hit,
      ]}
      testID={testID}
    >
      <Text
        adjustsFontSizeToFit
        numberOfLines={1}
        style={[
          font.number,
          styles.label,
          { fontSize: size, lineHeight: Math.round(size * 1.4), color: on ? INK.navy : ink },
        ]}
      >
        {label}
      </Text>
      {sub !== undefined && (
        <Text numberOfLines={1} style={[font.text, styles.sub, on && { color: INK.navy }]}>
          {sub}
        </Text>
      )}
    </Press>
  );
}

const styles = StyleSheet.create({
  grid: { gap: 8 },
  row: { flexDirection: 'row', gap: 8 },
  /**
   * Empty cells have the tiles' padding and border too, because these count when the width of a row
   * is divided.
   */
  cell: {
    flex: 1,
    minWidth: 0,
    paddingHorizontal: 2,
    borderWidth: 1.5,
    borderColor: 'transparent',
  },
  tile: {
    minHeight: 60,
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 4,
    borderRadius: 16,
    backgroundColor: '#1D2355',
  },
  hit: { opacity: 0.7 },
  label: { textAlign: 'center', writingDirection: 'ltr' },
  sub: { fontSize: 12, lineHeight: 18, textAlign: 'center' },
});
