/*
 * Draws one box per player of the table model, with avatar, name and number of cards left, and
 * marks the box of the player on turn. The component keeps no state. Names, counts and the turn
 * come from the table model, while the avatar and the away mark come from the room, joined to the
 * model by seat and by id.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import type { SheddingWords } from '@/games/shedding/copy';
import type { SheddingTableModel } from '@/games/shedding/table-model';
import { fonts, hues } from '@/packages/ui/palette';
import { lineStyle, nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { AwayMark } from '@/rooms/panels/AwayMark';
import { Face } from '@/rooms/score-sheets/Face';
import { TABLE } from '@/table/look';

type SeatStripProps = {
  table: SheddingTableModel;
  /**
   * Indexed by seat to find each avatar, so the seats in table must be positions in room.players;
   * a seat past its end would throw on avatarId.
   */
  room: RoomView;
  lang: Locale;
  copy: SheddingWords;
  scale: number;
};

/** The players at the table, and how many cards each of them still holds. */
export function SeatStrip({ table, room, lang, copy, scale }: SeatStripProps) {
  const rtl = table.layoutDirection === 'rtl';
  // Both font size and line height grow with scale: at 1.5 a size of 11 becomes 16.5. The line
  // height ignores the font size, so name and count both get 30 there.
  const size = (fontSize: number) => ({ fontSize: fontSize * scale, lineHeight: 20 * scale });
  return (
    <View style={[styles.strip, lineStyle(rtl)]}>
      {table.players.map(({ id, name, seat, cardCount, isCurrent }) => (
        <View key={id} style={[styles.seat, isCurrent && styles.current]}>
          <View accessible aria-label={name} role="img">
            <Face
              id={room.players[seat].avatarId}
              ring={isCurrent ? TABLE.mint : '#FFFFFF33'}
              size={Math.round(34 * scale)}
            />
            <AwayMark lang={lang} player={id} room={room} />
          </View>
          <Text {...nameFit} style={[styles.name, size(11)]}>
            {name}
          </Text>
          <Text aria-label={copy.cards(cardCount)} style={[styles.count, size(16)]}>
            {cardCount}
          </Text>
        </View>
      ))}
    </View>
  );
}

/**
 * Each box has the same border width and current swaps only colours, so a box keeps its size when
 * the turn reaches it.
 */
const styles = StyleSheet.create({
  strip: { flexWrap: 'wrap', gap: 8 },
  seat: {
    flexGrow: 1,
    flexBasis: 60,
    alignItems: 'center',
    padding: 5,
    borderWidth: 2,
    borderColor: '#FFFFFF1F',
    borderRadius: 14,
    backgroundColor: hues.dusk,
  },
  current: { borderColor: TABLE.mint, backgroundColor: '#12504F' },
  name: { maxWidth: '100%', fontFamily: fonts.label, color: TABLE.cream },
  count: { fontFamily: fonts.bold, color: TABLE.cream },
});
