/*
 * Draws a tile for each player with face, name, place and running total. Totals come from
 * progressOf and places from outcome, both worked out from the sheet at each render. These arrays
 * and sheet.players share the seat as their index, so the tiles stay in seating order and are not
 * sorted by place.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { font, INK, rowOf } from '@/games/kit/ink';
import { SheetFace } from '@/games/kit/notebook';
import { nameFit, nameStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { outcome } from '@/scorebook/engine/progress/outcome';
import { progressOf } from '@/scorebook/engine/progress/progress';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { Score } from '@/scorebook/number/Score';

/** The standings of players who play for themselves. */
export function PlayerTiles({ lang, sheet }: { lang: Locale; sheet: ScoreSheet }) {
  const { seats: totals, scored } = progressOf(sheet);
  const { places } = outcome(sheet);
  const isCrowded = sheet.players.length > 4;
  return (
    <View style={[styles.tiles, rowOf(lang)]}>
      {sheet.players.map(({ id, name, face }, seat) => {
        // The places already take account of rules where the lowest total wins. Tied players share
        // first place, so totals of 9, 4 and 9 highlight two tiles. The check on scored keeps all
        // tiles plain until something has been scored, when being first means nothing.
        const leads = places[seat] === 1 && scored > 0;
        return (
          <View
            key={id}
            style={[styles.tile, isCrowded && styles.small, leads && styles.leader]}
            testID={`player-tile-${seat}`}
          >
            <View style={[styles.player, rowOf(lang)]}>
              <SheetFace
                face={face}
                label={name}
                ring={leads ? INK.gold : INK.cream}
                size={isCrowded ? 30 : 38}
              />
              <Text {...nameFit} style={[font.strong, nameStyle(lang), styles.name]}>
                {name}
              </Text>
            </View>
            <View style={[styles.player, styles.numbers, rowOf(lang)]}>
              <View style={[styles.place, leads && styles.first]}>
                <Text style={[font.number, styles.placeText, leads && styles.firstText]}>
                  {places[seat]}
                </Text>
              </View>
              <Score
                size={isCrowded ? 24 : 32}
                testID={`seat-total-${seat}`}
                value={totals[seat]}
              />
            </View>
          </View>
        );
      })}
    </View>
  );
}

/**
 * Two tiles at a basis of 46% fit in a row with the gap between them, while a third would need
 * 138% and wraps. flexGrow then shares out the spare width, so a lone last tile fills its row.
 */
const styles = StyleSheet.create({
  tiles: { flexWrap: 'wrap', gap: 8 },
  tile: {
    flexGrow: 1,
    flexBasis: '46%',
    gap: 2,
    padding: 10,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: '#FFFFFF26',
    backgroundColor: '#252B66',
  },
  small: { paddingVertical: 6 },
  leader: {
    borderWidth: 2.5,
    borderColor: INK.gold,
    boxShadow: `0 0 18px ${INK.gold}55`,
  },
  player: { alignItems: 'center', gap: 6 },
  numbers: { justifyContent: 'space-between' },
  name: { flex: 1, minWidth: 0, fontSize: 15, lineHeight: 24 },
  place: {
    minWidth: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: '#FFFFFF1F',
  },
  first: { backgroundColor: INK.gold },
  placeText: { fontSize: 13, lineHeight: 20, color: INK.muted },
  firstText: { color: INK.navy },
});
