import { Image, StyleSheet, View } from 'react-native';

import { palette } from '@/packages/ui/palette';
import { avatars, icons } from '@/packages/ui/pictures';
import { Press } from '@/packages/ui/Press';

import { boardCopy } from './board-copy';
import type { BoardCellsProps } from './XoCells';

/** The first card lies at the top left in every language. */
export function MemoryCards({ board, lang, canAct, onMove }: BoardCellsProps) {
  const { cards = [], open = [], matched = [] } = board;
  return (
    <View style={styles.grid}>
      {cards.map((picture, card) => (
        <View key={card} style={styles.place}>
          <Press
            aria-label={`${boardCopy[lang].card} ${card + 1}${picture === null ? '' : ` · ${picture + 1}`}`}
            disabled={!canAct || picture !== null || open.length >= 2}
            onPress={() => onMove(card)}
            role="button"
            style={({ pressed }) => [
              styles.card,
              picture !== null && styles.up,
              matched.includes(card) && styles.matched,
              pressed && styles.matched,
            ]}
          >
            <Image
              resizeMode="contain"
              source={picture === null ? icons['ui-cards'] : avatars[picture]}
              style={picture === null ? styles.back : styles.picture}
            />
          </Press>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: {
    width: '100%',
    maxWidth: 400,
    alignSelf: 'center',
    flexDirection: 'row',
    flexWrap: 'wrap',
  },
  place: { width: '25%', aspectRatio: 0.8, padding: 4 },
  card: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    borderWidth: 2,
    borderColor: palette.line,
    backgroundColor: palette.navy,
  },
  up: { backgroundColor: palette.indigo },
  matched: { borderColor: palette.mint },
  back: { width: 36, height: 36, borderRadius: 9, opacity: 0.8 },
  picture: { width: 56, height: 56, borderRadius: 28 },
});
