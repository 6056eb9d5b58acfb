/*
 * Draws the cards of a memory game as a grid and reports the index of a tapped card. Which
 * pictures are known comes from the board: null means that a card lies face down, and a number
 * picks its picture from the avatars.
 */
import { Image, StyleSheet, useWindowDimensions, View } from 'react-native';

import { palette } from '@/packages/ui/palette';
import { avatars, icons } from '@/packages/ui/pictures';
import { Press } from '@/packages/ui/Press';

import { boardCopy } from './board-copy';
import { CARD_SHAPE, MEMORY_COLUMNS, memoryWidth } from './memory-size';
import type { BoardCellsProps } from './XoCells';

/** The first card lies at the top left in every language. */
export function MemoryCards({ board, lang, canAct, onMove }: BoardCellsProps) {
  // Missing lists count as empty. A third card cannot be turned while two lie open, even if canAct
  // is true. Spoken labels count from 1: the card with index 4 and picture 6 is announced with 5
  // and 7.
  const { cards = [], open = [], matched = [] } = board;
  const maxWidth = memoryWidth(useWindowDimensions(), cards.length);
  return (
    <View style={[styles.grid, { maxWidth }]}>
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

/**
 * The gaps between cards are padding inside each place, not a gap of the grid. The places add up
 * to exactly 100 % of a row, so a gap on top of that would push the last card of each row to the
 * next line.
 */
const styles = StyleSheet.create({
  grid: {
    width: '100%',
    alignSelf: 'center',
    flexDirection: 'row',
    flexWrap: 'wrap',
  },
  place: { width: `${100 / MEMORY_COLUMNS}%`, aspectRatio: CARD_SHAPE, padding: 4 },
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
  // Without a height, browsers take that of the picture's file, and it would cover other cards.
  picture: { width: 56, maxWidth: '94%', height: 'auto', aspectRatio: 1, borderRadius: 28 },
});
