/*
 * Lays three backs and one open card in a row and overlaps them with negative margins, so the
 * whole fan scales with `card`. It is hidden from screen readers, as it is only decoration.
 */
import { StyleSheet, View } from 'react-native';

import type { TableThemeId } from '@/contracts/table/themes';
import { CardFace } from '@/table/cards/CardFace';
import { TableThemeOverride } from '@/table/themes/ThemeProvider';

import { CardBack } from './CardBack';

/**
 * The angles also serve as React keys, so each has to be different.
 */
const backs = [
  { turn: '-18deg', lift: 0 },
  { turn: '-6deg', lift: -4 },
  { turn: '6deg', lift: 0 },
];

/**
 * Three card backs and an ace of a set, fanned out like a hand; `card` is the width of one card.
 */
export function Fan({ id, card }: { id: TableThemeId; card: number }) {
  // With a card of 40, each further back moves 22 to the left and leaves 18 of the previous one in
  // view. The override draws the ace in the set `id`, whatever theme applies around the fan.
  return (
    <View aria-hidden style={styles.fan}>
      {backs.map(({ turn, lift }, index) => (
        <CardBack
          id={id}
          key={turn}
          style={{
            marginLeft: index === 0 ? 0 : -0.55 * card,
            transform: [{ translateY: lift }, { rotate: turn }],
          }}
          w={card}
        />
      ))}
      <View
        style={{
          marginLeft: -0.45 * card,
          transform: [{ translateY: 2 }, { rotate: '16deg' }],
        }}
      >
        <TableThemeOverride id={id}>
          <CardFace h={Math.round(1.4 * card)} rank={14} size="mini" suit="spades" w={card} />
        </TableThemeOverride>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ fan: { flexDirection: 'row', alignItems: 'flex-end' } });
