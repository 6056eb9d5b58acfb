/*
 * Draws one card per player, with avatar, pawn count and name, and marks whose turn it is by the
 * border. The index in the roster is the seat, and the same index reads the colour, the pawns and
 * the turn from the game, so those lists must keep one order. The component is memoized on its
 * props, so a change shows only when `saved` is a new object.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { gameStyles } from '@/games/kit/styles';
import { Avatar } from '@/packages/ui/Avatar';
import { FramedGradient } from '@/packages/ui/FramedGradient';
import { hues } from '@/packages/ui/palette';
import { lineStyle, nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { ludoInk, seatShades } from './colors';
import type { SavedLudo } from './record';
import { HOME } from './rules';

type LudoSeatsProps = {
  saved: SavedLudo;
  lang: Locale;
  /** Shows at most two players in a row, instead of all in one row. */
  roomy?: boolean;
};

/** The players in the colours of their pawns, each with the number of pawns that are home. */
export const LudoSeats = memo(function LudoSeats({
  saved: { game, roster },
  lang,
  roomy = false,
}: LudoSeatsProps) {
  return (
    <View style={[styles.seats, lineStyle(lang), roomy && styles.wrapped]}>
      {roster.map(({ id, name, face }, seat) => {
        // Seat and colour differ: with two players, seat 1 can have colour 2, so shades and ink
        // are looked up by colour.
        const color = game.colors[seat];
        // Pawns at [HOME, 3, HOME, YARD] give 2, shown as 2/4.
        const home = game.pieces[seat].filter((progress) => progress === HOME).length;
        return (
          <FramedGradient
            key={id}
            colors={seatShades[color]}
            style={[
              styles.seat,
              { borderColor: seat === game.turn ? hues.ivory : seatShades[color][1] },
              roomy && styles.roomySeat,
            ]}
          >
            <View style={[styles.line, lineStyle(lang)]}>
              <Avatar
                index={face}
                size={roomy ? 52 : 30}
                style={{ borderWidth: 2, borderColor: ludoInk[color] }}
              />
              <Text style={[styles.home, { color: ludoInk[color] }]}>{`${home}/4`}</Text>
            </View>
            <Text {...nameFit} style={[gameStyles.chipLabel, styles.name]}>
              {name}
            </Text>
          </FramedGradient>
        );
      })}
    </View>
  );
});

/**
 * The border has one width for all seats, so a new turn changes only its colour. `roomySeat` must
 * come after `seat` in the style list, since its basis of 45% replaces the one from `flex: 1`; a
 * third card then wraps. The count is fixed to left to right, so that 2/4 is not reversed in
 * Arabic.
 */
const styles = StyleSheet.create({
  seats: { width: '100%', gap: 6 },
  wrapped: { flexWrap: 'wrap', gap: 10 },
  seat: {
    flex: 1,
    alignItems: 'center',
    paddingHorizontal: 4,
    paddingVertical: 5,
    borderRadius: 14,
    borderWidth: 2.5,
  },
  roomySeat: { flexBasis: '45%', paddingVertical: 10 },
  line: { alignItems: 'center', gap: 5 },
  home: { ...gameStyles.chipLabel, writingDirection: 'ltr' },
  name: { maxWidth: '100%', fontSize: 13, lineHeight: 20 },
});
