/*
 * Draws the public side of the table from one model: a row of labelled facts, the discard pile
 * over a card back, the players' card counts and the last move. It only reads the model and offers
 * nothing to press. Text and row direction come from the table's own `layoutDirection`, so the
 * component needs no language.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { GamePanel, GameText } from '@/games/kit/ui';
import { lineStyle } from '@/packages/ui/text';

import { cardGround } from './card-ground';
import { CategoryGlyph } from './CategoryGlyph';
import type { SheddingWords } from './copy';
import { LastMove } from './LastMove';
import { PlayerCounts } from './PlayerCounts';
import { ShedCardBack } from './ShedCardBack';
import type { SheddingTableModel } from './table-model';
import { categoryName, directionName, faceName } from './words';

type SheddingTableViewProps = {
  table: SheddingTableModel;
  copy: SheddingWords;
  /**
   * Left out means shown; only an explicit false hides the counts.
   */
  showCounts?: boolean;
};

/** Describes the table in a panel, mostly in words. No screen uses it. */
export function SheddingTableView({ table, copy, showCounts = true }: SheddingTableViewProps) {
  const { currentPlayer, topCard } = table;
  const rtl = table.layoutDirection === 'rtl';
  // Without a current player the first cell is dropped, which leaves two instead of three. The
  // labels also serve as React keys below, so they have to differ from one another.
  const cells = [
    ...(currentPlayer ? [[copy.currentPlayer, currentPlayer.name]] : []),
    [copy.direction, directionName(copy, table)],
    [copy.drawPile, String(table.drawCount)],
  ];
  // The test ID carries the revision, for example `shedding-table-4`, so a test can tell one state
  // of the table from the next.
  return (
    <View testID={`shedding-table-${table.revision}`}>
      <GamePanel>
        <GameText rtl={rtl} title>
          {copy.table}
        </GameText>
        <View style={[styles.cells, lineStyle(rtl)]}>
          {cells.map(([label, value]) => (
            <View key={label} style={styles.cell}>
              <GameText center small>
                {label}
              </GameText>
              <GameText center>{value}</GameText>
            </View>
          ))}
        </View>
        <View style={styles.pile}>
          <View style={styles.back}>
            <ShedCardBack h={120} w={86} />
          </View>
          <LinearGradient colors={cardGround} style={styles.top}>
            <GameText center>{copy.discard}</GameText>
            <GameText center title>
              {`${categoryName(copy, topCard.category)} · ${faceName(copy, topCard)}`}
            </GameText>
            <View aria-hidden style={styles.pattern}>
              {[0, 1, 2].map((mark) => (
                <CategoryGlyph key={mark} category={topCard.category} size={14} />
              ))}
            </View>
          </LinearGradient>
        </View>
        {showCounts && <PlayerCounts copy={copy} table={table} />}
        <LastMove copy={copy} table={table} />
      </GamePanel>
    </View>
  );
}

/**
 * `back` is positioned absolutely, so it takes no room in the pile, and the discard tile, which
 * comes later, is drawn over it. The tilt of 8 degrees lets its corners show.
 */
const styles = StyleSheet.create({
  cells: { flexWrap: 'wrap', gap: 8 },
  cell: { flexGrow: 1, padding: 6, borderRadius: 12, backgroundColor: '#080B2B8C' },
  pile: { alignItems: 'center', justifyContent: 'center', padding: 10 },
  back: { position: 'absolute', transform: [{ rotate: '-8deg' }] },
  top: { alignItems: 'center', gap: 6, padding: 14, borderRadius: 16 },
  pattern: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
