/*
 * Shows a titled, wrapping row with one box per player: the face of the seat, the name and the
 * number of cards. A box is a single element for screen readers, whose label joins the name and
 * the worded count, so the bare number inside needs no explanation of its own.
 */
import { StyleSheet, View } from 'react-native';

import { PlayerFace } from '@/games/kit/GameIdentity';
import { GameText } from '@/games/kit/ui';
import { lineStyle } from '@/packages/ui/text';
import { TABLE } from '@/table/look';

import type { SheddingWords } from './copy';
import type { SheddingTableModel } from './table-model';

type PlayerCountsProps = { table: SheddingTableModel; copy: SheddingWords };

/** Lists the players with their numbers of cards. No screen uses it. */
export function PlayerCounts({ table, copy }: PlayerCountsProps) {
  // The direction comes from the table model and not from the phone; it sets both the title and
  // the order of the row.
  const rtl = table.layoutDirection === 'rtl';
  return (
    <View style={styles.section}>
      <GameText rtl={rtl} title>
        {copy.opponents}
      </GameText>
      <View style={[styles.players, lineStyle(rtl)]}>
        {table.players.map(({ id, name, seat, cardCount, isCurrent }) => (
          <View
            key={id}
            accessible
            aria-label={`${name}: ${copy.cards(cardCount)}`}
            role="img"
            style={[styles.player, isCurrent && styles.current]}
          >
            <PlayerFace index={seat} size={44} />
            <GameText center>{name}</GameText>
            <GameText center>{cardCount}</GameText>
          </View>
        ))}
      </View>
    </View>
  );
}

/**
 * The current player is marked by a wider border as well as by its colour, so the mark does not
 * depend on colour alone.
 */
const styles = StyleSheet.create({
  section: { gap: 8 },
  players: { flexWrap: 'wrap', gap: 8 },
  player: {
    flexGrow: 1,
    alignItems: 'center',
    padding: 8,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: TABLE.muted,
  },
  current: { borderWidth: 3, borderColor: TABLE.mint },
});
