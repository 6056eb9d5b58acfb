/*
 * Draws a row of seats, one for each player of the table model, with face, name and number of
 * cards. It keeps no state: the model marks the current player, and the optional `viewerId` marks
 * whose hand is open.
 */
import { StyleSheet, View } from 'react-native';

import { PlayerFace } from '@/games/kit/GameIdentity';
import { fonts, hues } from '@/packages/ui/palette';
import { lineStyle, nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { TABLE } from '@/table/look';

import type { SheddingWords } from './copy';
import type { SheddingTableModel } from './table-model';

/**
 * Without `viewerId` no seat gets the ring, as on the pages that show no hand.
 */
type ShedSeatsProps = { table: SheddingTableModel; copy: SheddingWords; viewerId?: string };

/** Who sits at the table, and how many cards each of them still holds. */
export function ShedSeats({ table, copy, viewerId }: ShedSeatsProps) {
  // Each seat is one element for a screen reader, which hears the name and the count as a phrase
  // instead of a bare number.
  return (
    <View style={[styles.seats, lineStyle(table.layoutDirection === 'rtl')]}>
      {table.players.map(({ id, name, seat, cardCount, isCurrent }) => (
        <View
          key={id}
          accessible
          aria-label={`${name}: ${copy.cards(cardCount)}`}
          role="img"
          style={[
            styles.seat,
            isCurrent && styles.current,
            // The viewer gets a ring, because the border already marks the player whose turn it is.
            id === viewerId && { boxShadow: `0 0 0 2px ${PALE_GOLD}` },
          ]}
        >
          <PlayerFace index={seat} size={34} />
          <View style={styles.words}>
            <Text {...nameFit} style={styles.name}>
              {name}
            </Text>
            <Text style={styles.count}>{cardCount}</Text>
          </View>
        </View>
      ))}
    </View>
  );
}

const PALE_GOLD = '#FFE7A3';

/**
 * A seat starts from a width of 72 and grows to fill its line. On a width of 360, four seats need
 * 4 × 72 + 3 × 4 = 300 and fit, while a fifth would need 376 and wraps. The border is 2 wide on
 * all seats and `current` changes only colours, so nothing moves when the turn passes.
 */
const styles = StyleSheet.create({
  seats: { flexWrap: 'wrap', gap: 4 },
  seat: {
    flexGrow: 1,
    flexBasis: 72,
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 6,
    paddingVertical: 6,
    borderRadius: 14,
    borderWidth: 2,
    borderColor: '#FFFFFF1F',
    backgroundColor: hues.dusk,
  },
  current: { borderColor: TABLE.mint, backgroundColor: '#12504F' },
  words: { maxWidth: '100%', alignItems: 'center' },
  name: { fontFamily: fonts.text, fontSize: 12, lineHeight: 19, color: TABLE.cream },
  count: { fontFamily: fonts.bold, fontSize: 20, lineHeight: 26, color: TABLE.cream },
});
