/*
 * Lays out one tile per player, with the face above the name, in a strip that wraps onto further
 * lines when it is full. The place of a player in the roster is their seat, which `SeatFace` needs
 * to find the face and the ring colour.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { faceWidth } from '@/games/kit/player-rows';
import { gameStyles } from '@/games/kit/styles';
import { hues } from '@/packages/ui/palette';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import type { WriteSnapshot } from './record';
import { SeatFace } from './SeatFace';

type RosterStripProps = { roster: WriteSnapshot['roster']; lang: Locale };

/** The faces and names of all players, side by side. */
export function RosterStrip({ roster, lang }: RosterStripProps) {
  // Worked out once for all tiles, because it depends on the number of players and not on the
  // seat.
  const width = faceWidth(roster.length);
  return (
    <View style={[styles.strip, lineStyle(lang)]}>
      {roster.map(({ id, name }, seat) => (
        <View key={id} style={[styles.player, { width }]}>
          <SeatFace roster={roster} seat={seat} />
          <Text numberOfLines={2} style={[gameStyles.chipLabel, styles.name]}>
            {name}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
  player: {
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 2,
    paddingVertical: 8,
    borderRadius: 16,
    backgroundColor: hues.dusk,
  },
  name: { fontSize: 13, lineHeight: 20, textAlign: 'center' },
});
