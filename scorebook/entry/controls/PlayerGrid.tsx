/*
 * Draws a tile with face and name for each player on the sheet, three to a row, and reports the
 * tapped one through `onPick`. It keeps no selection of its own.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { font, INK, rowOf } from '@/games/kit/ink';
import { SheetFace } from '@/games/kit/notebook';
import { Press } from '@/packages/ui/Press';
import { nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

type PlayerGridProps = { lang: Locale; sheet: ScoreSheet; onPick: (seat: number) => void };

/** All the players of a sheet, to tap one of them. */
export function PlayerGrid({ lang, sheet, onPick }: PlayerGridProps) {
  // The seat passed to `onPick` is the player's index in `sheet.players`, so the list must not be
  // filtered or sorted before it is mapped.
  return (
    <View style={[styles.grid, rowOf(lang)]}>
      {sheet.players.map(({ id, name, face }, seat) => (
        <View key={id} style={styles.cell}>
          <Press
            aria-label={name}
            onPress={() => onPick(seat)}
            role="button"
            style={({ pressed }) => [styles.tile, pressed && styles.hit]}
            testID={`player-${seat}`}
          >
            <SheetFace face={face} label="" size={56} />
            <Text {...nameFit} style={[font.strong, styles.name]}>
              {name}
            </Text>
          </Press>
        </View>
      ))}
    </View>
  );
}

/**
 * The space between tiles is padding inside the cells, because a `gap` would be added to three
 * widths of 33.33% and push the third cell to the next row.
 */
const styles = StyleSheet.create({
  grid: { flexWrap: 'wrap', margin: -4 },
  cell: { width: '33.33%', padding: 4 },
  tile: {
    minHeight: 104,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    padding: 8,
    borderRadius: 18,
    borderWidth: 1.5,
    borderColor: `${INK.mint}55`,
    backgroundColor: '#1D2355',
  },
  hit: { opacity: 0.7 },
  name: { width: '100%', fontSize: 14, lineHeight: 22, textAlign: 'center' },
});
