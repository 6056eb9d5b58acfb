/*
 * Draws one card per player, in turn order, with the face, the name and the number of tiles left.
 * Only the count is taken from the hands, so the row gives no tile away and can stay in view while
 * the hand is covered.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { font, INK, rowOf } from '@/games/kit/ink';
import { SheetFace } from '@/games/kit/notebook';
import { nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import type { DominoSnapshot } from './record';
import { dominoSides, seatsInTurn } from './rules/state';
import { sideInk } from './words';

type DominoSeatsProps = {
  saved: DominoSnapshot;
  lang: Locale;
  /** Draws the players bigger, for pages without the board. */
  roomy?: boolean;
};

/** The players in the order of their turns, each with the number of tiles that they hold. */
export function DominoSeats({ saved: { game, roster }, lang, roomy = false }: DominoSeatsProps) {
  const sides = dominoSides(game);
  return (
    <View style={[styles.seats, rowOf(lang)]}>
      {seatsInTurn(game).map((seat) => {
        // `seat` is a player's index, not a position in the row. The roster, the hands and the
        // sides all use it, so the order of turns changes only where a card stands.
        const { name, face } = roster[seat];
        const ink = sideInk(game, sides[seat]);
        // `turn` still names a seat after the hand has ended, so the phase is checked too, or a
        // player would stay marked.
        const moving = seat === game.turn && game.phase !== 'finished';
        // Later styles win: in a game of pairs, the mark of the moving player replaces the team's
        // border colour, while the ring around the face keeps it.
        return (
          <View
            key={seat}
            style={[
              styles.seat,
              roomy && styles.roomy,
              game.mode === 'teams' && { borderColor: ink },
              moving && styles.moving,
            ]}
          >
            <View>
              <SheetFace face={face} label={name} ring={ink} size={roomy ? 56 : 34} />
              <Text style={[font.number, styles.count]}>{game.hands[seat].length}</Text>
            </View>
            <Text {...nameFit} style={[font.strong, styles.name]}>
              {name}
            </Text>
          </View>
        );
      })}
    </View>
  );
}

/**
 * `flex: 1` with `minWidth: 0` gives the cards equal shares of the row, however long a name is.
 * The count is placed absolutely over the corner of the face, so it takes no room.
 */
const styles = StyleSheet.create({
  seats: { gap: 6 },
  seat: {
    flex: 1,
    minWidth: 0,
    alignItems: 'center',
    padding: 4,
    borderRadius: 14,
    borderWidth: 1.5,
    borderColor: '#FFFFFF26',
    backgroundColor: INK.panel,
  },
  roomy: { paddingVertical: 12, gap: 6 },
  moving: { borderColor: INK.mintDeep, backgroundColor: INK.petrol },
  count: {
    position: 'absolute',
    right: -9,
    bottom: -3,
    minWidth: 19,
    paddingHorizontal: 3,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: INK.cream,
    color: INK.navy,
    fontSize: 12,
    lineHeight: 19,
    textAlign: 'center',
  },
  name: { maxWidth: '100%', fontSize: 12, lineHeight: 19 },
});
