import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { Text } from '@/packages/ui/text-views';
import { scoreCopy } from '@/words/score/score-copy';

import { font, INK, teamInk } from './ink';
import { SheetFace } from './notebook';

/** In the order of the seats: at the bottom, on the right, at the top and on the left. */
const SEATS = [
  { face: 4, left: 44, top: 60 },
  { face: 11, left: 84, top: 32 },
  { face: 20, left: 44, top: 4 },
  { face: 27, left: 4, top: 32 },
];

/** A small picture of four players at a table: each for themselves, or in teams of two. */
export function MiniTable({ teams, lang }: { teams: boolean; lang: Locale }) {
  return (
    <View aria-hidden style={styles.scene}>
      <View style={styles.table}>
        {teams && <Text style={[font.title, styles.versus]}>{scoreCopy[lang].vsShort}</Text>}
      </View>
      {SEATS.map(({ face, ...place }, seat) => (
        <View key={face} style={[styles.seat, place]}>
          <SheetFace face={face} label="" ring={teams ? teamInk(seat % 2) : INK.cream} size={32} />
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  scene: { width: 120, height: 96 },
  table: {
    position: 'absolute',
    left: 16,
    top: 16,
    width: 88,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 44,
    borderWidth: 1.5,
    borderColor: `${INK.mint}66`,
    backgroundColor: INK.petrol,
  },
  versus: { fontSize: 13, lineHeight: 20 },
  seat: { position: 'absolute' },
});
