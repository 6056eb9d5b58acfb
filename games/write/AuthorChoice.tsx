/*
 * Draws one button for each seat in `seats`, with the player's face and name, and reports the seat
 * that is pressed. It keeps no choice itself: the parent holds `value` and must pass the new one
 * back before another button is marked.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { faceWidth } from '@/games/kit/player-rows';
import { gameStyles } from '@/games/kit/styles';
import { WholeName } from '@/games/kit/WholeName';
import { hues, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { lineStyle } from '@/packages/ui/text';

import type { WriteSnapshot } from './record';
import { SeatFace } from './SeatFace';

type AuthorChoiceProps = {
  roster: WriteSnapshot['roster'];
  lang: Locale;
  seats: readonly number[];
  value: number | undefined;
  onChange: (seat: number) => void;
};

/** Lets the players choose who has written an answer, among those on `seats`. */
export function AuthorChoice({ roster, lang, seats, value, onChange }: AuthorChoiceProps) {
  // The width depends on how many seats are offered, not on the size of the roster.
  const width = faceWidth(seats.length);
  return (
    <View style={[styles.faces, lineStyle(lang)]}>
      {seats.map((seat) => {
        // `seat` is an index into the whole roster, so `seats` may leave players out: [0, 2]
        // offers the first and the third.
        const { name } = roster[seat];
        // While `value` is undefined no button is marked, because no seat equals it.
        const selected = seat === value;
        return (
          <Press
            key={seat}
            role="button"
            aria-label={name}
            aria-selected={selected}
            onPress={() => onChange(seat)}
            style={[styles.player, { width }, selected && styles.on]}
          >
            <SeatFace roster={roster} seat={seat} size={40} />
            <WholeName name={name} style={[gameStyles.chipLabel, styles.name]} />
          </Press>
        );
      })}
    </View>
  );
}

/**
 * The border is 2 wide whether or not a player is selected, so a choice changes only colours and
 * moves nothing. `on` has to come last in the list of styles, or the colours of `player` would
 * win.
 */
const styles = StyleSheet.create({
  faces: { flexWrap: 'wrap', justifyContent: 'center', gap: 6 },
  player: {
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 2,
    paddingVertical: 6,
    borderRadius: 14,
    borderWidth: 2,
    borderColor: '#FFFFFF1F',
    backgroundColor: hues.dusk,
  },
  on: { borderColor: palette.mint, backgroundColor: '#17483F' },
  name: { fontSize: 12, lineHeight: 18, textAlign: 'center' },
});
