import { StyleSheet, View } from 'react-native';

import { fonts } from '@/packages/ui/palette';
import { lineStyle, nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { TABLE } from '@/table/look';

import type { SheddingWords } from './copy';
import type { SheddingTableModel } from './table-model';
import { directionName } from './words';

type TurnStripProps = { table: SheddingTableModel; copy: SheddingWords };

/** Shows whose turn it is, the direction of play, and how many cards are left to draw. */
export function TurnStrip({ table, copy }: TurnStripProps) {
  const chips = [
    { label: copy.currentPlayer, value: table.currentPlayer?.name ?? '—', id: 'turn-name' },
    { label: copy.direction, value: directionName(copy, table), id: 'direction' },
    { label: copy.drawPile, value: table.drawCount, id: 'draw-count' },
  ];
  return (
    <View style={[styles.strip, lineStyle(table.layoutDirection === 'rtl')]}>
      {chips.map(({ label, value, id }) => (
        <View key={id} style={styles.chip}>
          <Text {...nameFit} style={styles.label}>
            {label}
          </Text>
          <Text {...nameFit} style={styles.value} testID={`shedding-${id}`}>
            {value}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { alignSelf: 'stretch', flexWrap: 'wrap', gap: 6 },
  chip: {
    flexGrow: 1,
    // Low enough for one row in very narrow windows: a second one would leave no space for the
    // cards.
    flexBasis: 56,
    alignItems: 'center',
    paddingHorizontal: 6,
    paddingVertical: 4,
    borderRadius: 12,
    backgroundColor: '#080B2B8C',
  },
  label: { fontFamily: fonts.text, fontSize: 11, lineHeight: 18, color: TABLE.muted },
  value: { fontFamily: fonts.bold, fontSize: 15, lineHeight: 23, color: TABLE.cream },
});
